#pragma once

#include "engine/math/Math.h"
#include "engine/scene/Event.h"
#include "engine/scene/System.h"

#include <vector>

namespace Engine {

// The surface that the game is seen on. Without a window it has a size all the same, so that
// layout and cameras answer alike.
class Display : public System
{
public:
    Vec2 Size() const { return size_; } // pixels
    float Aspect() const { return size_.x / size_.y; }
    void SetSize(Vec2 size);
    Event<> Resized;

    // What notches and rounded corners take from each side, in pixels.
    struct Margins
    {
        float left = 0, right = 0, top = 0, bottom = 0;
    };
    const Margins& SafeMargins() const { return margins_; }
    void SetSafeMargins(Margins margins);

    // Effort of drawing, 0 (plain) to 3 (everything). The window follows.
    int Quality() const { return quality_; }
    void SetQuality(int quality) { quality_ = quality; }

    // What the device can show, in its own order; none without a window.
    const std::vector<int>& RefreshRates() const { return refreshRates_; }
    void SetRefreshRates(std::vector<int> rates) { refreshRates_ = std::move(rates); }
    // Pictures a second at most. The game's own frames do not depend on it.
    int TargetFrameRate() const { return targetFrameRate_; }
    void SetTargetFrameRate(int rate) { targetFrameRate_ = rate; }
    // Whether the screen may go dark while nobody touches it.
    bool IsSleepAllowed() const { return sleepAllowed_; }
    void SetSleepAllowed(bool allowed) { sleepAllowed_ = allowed; }

private:
    std::vector<int> refreshRates_;
    int targetFrameRate_ = 60;
    bool sleepAllowed_ = true;
    Vec2 size_{1280, 720};
    Margins margins_;
    int quality_ = 2;
};

} // namespace Engine
