#pragma once

#include "engine/math/Math.h"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

class Rect;
class SceneObject;
class World;

// Uses the interface as a player does: its fingers go through the real input. A widget is named by
// its path, whose beginning may be left out ("PlayButton", "Hub/PlayButton") as long as it fits one
// visible widget. Raises std::runtime_error that says what keeps a player from doing it.
class UiDriver
{
public:
    // `frame` lets a frame pass; World::Frame by default.
    explicit UiDriver(World& world, std::function<void()> frame = {});

    SceneObject& Find(std::string_view path) const;
    bool IsVisible(std::string_view path) const;
    std::string Text(std::string_view path) const; // of its input field or its first visible label
    bool IsInteractable(std::string_view path) const;
    float Value(std::string_view path) const; // of its slider or bar
    // Controls and texts, from the lowest to the topmost: `Hub/PlayButton: Button "PLAY"`.
    std::vector<std::string> VisibleWidgets() const;
    // Texts that don't fit their place, leave the display, or are set smaller than `smallest` units.
    std::vector<std::string> CrampedTexts(float smallest) const;
    // A place where a finger reaches the widget itself.
    Vec2 PixelOf(std::string_view path) const;

    // These let the frames pass that they need.
    void Press(std::string_view path, int finger = 0);
    void MoveTo(Vec2 pixel, int frames = 1, int finger = 0);
    void MoveBy(Vec2 pixels, int frames = 1, int finger = 0);
    void Release(int finger = 0);
    void Tap(std::string_view path, int finger = 0);
    void TapTwice(std::string_view path, int finger = 0); // in one frame, as hasty players do
    void Drag(std::string_view from, Vec2 to, int frames = 10, int finger = 0);
    void Type(std::string_view path, std::string_view text);

private:
    Vec2 PlaceOf(int finger) const; // raises when it is not down
    World& world_;
    std::function<void()> frame_;
};

} // namespace Engine
