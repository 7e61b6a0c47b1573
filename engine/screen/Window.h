#pragma once

#include "engine/math/Math.h"

#include <cstdint>
#include <map>
#include <string>
#include <vector>

struct SDL_Window;
union SDL_Event;

namespace Engine {

class Input;

// The system's window, and what the player and the system do to it.
class Window
{
public:
    Window(const std::string& title, int width, int height);
    ~Window();
    Window(const Window&) = delete;

    // Passes on all that happened since: fingers, mouse and keys to the input, the rest to the
    // world (pause before quit).
    void HandleEvents();
    // Waits for the next event, but not for long: there is nothing to draw.
    void Rest();

    std::vector<int> RefreshRates() const;
    void KeepAwake(bool awake);
    void SetIcon(std::vector<uint32_t> pixels, int size);
    bool IsHidden() const { return hidden_; }
    Vec2 Size() const;
    unsigned long NativeHandle() const;

private:
    void Handle(const SDL_Event& event);
    void HandleWindow(const SDL_Event& event);
    void SetHidden(bool hidden);
    int FingerNumber(int64_t finger, bool released);

    SDL_Window* window_;
    std::map<int64_t, int> fingers_; // the system's number to ours, from 1
    bool mouseDown_ = false;
    bool hidden_ = false;
};

} // namespace Engine
