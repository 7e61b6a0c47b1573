#pragma once

#include "engine/math/Math.h"

#include <string>
#include <string_view>
#include <vector>

namespace Engine {

class SceneObject;
class World;

// Uses the interface like a player, by the paths of its widgets: fingers go through the real input.
// A path may leave out its beginning ("PlayButton", "Hub/PlayButton"); it must then fit one visible
// widget. Raises std::runtime_error that says what is wrong (hidden, covered by, no such widget).
class UiDriver
{
public:
    explicit UiDriver(World& world) : world_(world) {}

    SceneObject& Find(std::string_view path) const;
    bool IsVisible(std::string_view path) const;
    std::string Text(std::string_view path) const; // of its first label, or of its input field
    bool IsInteractable(std::string_view path) const;
    float Value(std::string_view path) const;        // of its slider or bar
    std::vector<std::string> VisibleWidgets() const; // "Hub/PlayButton: Button \"PLAY\""

    // Each takes effect in the next frame. A finger stays down until it is released.
    void Press(std::string_view path, int finger = 0);
    void MoveTo(Vec2 pixel, int finger = 0);
    void MoveTo(std::string_view path, int finger = 0);
    void Release(int finger = 0);
    // These run the frames they need.
    void Tap(std::string_view path, int finger = 0);
    void Drag(std::string_view from, std::string_view to, int frames = 10, int finger = 0);
    void Type(std::string_view path, std::string_view text);

    Vec2 PixelOf(std::string_view path) const; // a place where the widget itself can be tapped

private:
    World& world_;
    std::vector<Vec2> fingers_;
};

} // namespace Engine
