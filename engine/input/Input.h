#pragma once

#include "engine/math/Math.h"
#include "engine/scene/System.h"

#include <array>
#include <string>
#include <vector>

namespace Engine {

enum class Key
{
    W,
    A,
    S,
    D,
    Up,
    Down,
    Left,
    Right,
    Space,
    Shift,
    Control,
    Tab,
    Enter,
    Escape,
    Backspace,
    Delete,
    Home,
    End,
    Q,
    E,
    R,
    F,
    V,
    N,
    One,
    Two,
    Three,
    Four,
    Five,
    Six,
    RightMouse,
    Count
};

enum class TouchPhase
{
    Down,
    Move,
    Up,
    Cancel // the system took the finger away: release without a click
};

struct Touch
{
    int finger; // 0 is the mouse's left button on a desktop
    TouchPhase phase;
    Vec2 position; // pixels from the lower left corner, y up
};

// What fingers, mouse and keys did since the last frame. The window feeds it, or a script does:
// the game cannot tell the difference.
class Input : public System
{
public:
    int Order() const override { return -100; }
    void BeginFrame() override;

    // Feeding
    void Add(Touch touch);
    void AddScroll(Vec2 position, Vec2 steps);
    void AddKey(Key key, bool down);
    void AddText(std::string text);
    // While a text field has the focus, keys that write do nothing else.
    void SetTyping(bool typing) { isTyping_ = typing; }
    // The press has done its work: nobody sees it after this.
    void Spend(Key key) { pressed_[static_cast<size_t>(key)] = false; }

    // Reading: what this frame sees
    const std::vector<Touch>& Touches() const { return touches_; }
    const std::vector<std::pair<Vec2, Vec2>>& Scrolls() const { return scrolls_; }
    const std::string& Text() const { return text_; }
    bool IsDown(Key key) const { return down_[static_cast<size_t>(key)]; }
    bool WasPressed(Key key) const { return pressed_[static_cast<size_t>(key)]; }
    bool WasReleased(Key key) const { return released_[static_cast<size_t>(key)]; }
    bool IsFingerDown() const { return fingers_ > 0; }
    bool IsMouse() const { return isMouse_; }         // what touched last
    bool IsDesktop() const { return isDesktop_; }     // a key or a mouse was used last, no finger
    bool HasKeys() const { return hasKeys_; }         // a keyboard was used, and no finger since
    Vec2 PointerPosition() const { return pointer_; } // of the latest touch or mouse movement
    void SetPointerPosition(Vec2 position) { pointer_ = position; }
    Vec2 Axes() const; // WASD and arrows: x to the right, y up, each −1, 0 or 1

private:
    using Flags = std::array<bool, static_cast<size_t>(Key::Count)>;
    std::vector<Touch> nextTouches_, touches_;
    std::vector<std::pair<Vec2, Vec2>> nextScrolls_, scrolls_;
    std::vector<std::pair<Key, bool>> nextKeys_;
    std::string nextText_, text_;
    Flags down_{}, pressed_{}, released_{};
    Vec2 pointer_{0};
    int fingers_ = 0;
    bool isMouse_ = false, isDesktop_ = false, hasKeys_ = false, isTyping_ = false;
};

} // namespace Engine
