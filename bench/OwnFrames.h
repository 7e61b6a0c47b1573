#pragma once

#include "engine/scene/World.h"

#ifdef WITH_SCREEN
#include "engine/screen/Screen.h"
#include "engine/screen/ui/UiPainter.h"
#endif

#include <algorithm>
#include <cstdlib>
#include <ctime>
#include <memory>
#include <vector>

// Plays frames and remembers what our own code needs for each: the world's frame and, where there is
// a display, all that is prepared for the renderer. "xvfb-run -a build/bench" gives one.
class OwnFrames
{
public:
    explicit OwnFrames(Engine::World& world) : world_(world)
    {
#ifdef WITH_SCREEN
        if (!std::getenv("DISPLAY"))
            return;
        screen_ = std::make_unique<Engine::Screen>(Engine::Screen::Options{.waitForDisplay = false});
        interface_ = std::make_unique<Engine::UiPainter>(*screen_);
        screen_->AddPainter(*interface_);
#endif
    }

    void Play()
    {
        const double begun = ThreadSeconds();
        world_.Frame();
#ifdef WITH_SCREEN
        if (screen_)
            screen_->Prepare();
#endif
        frames_.push_back(ThreadSeconds() - begun);
    }

    void Forget()
    {
        frames_.clear();
    }
    double Longest() const
    {
        return *std::max_element(frames_.begin(), frames_.end());
    }
    double Last() const
    {
        return frames_.back();
    }

private:
    // Neither waiting counts nor what other programs take.
    static double ThreadSeconds()
    {
        timespec spent{};
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &spent);
        return static_cast<double>(spent.tv_sec) + static_cast<double>(spent.tv_nsec) * 1e-9;
    }

    Engine::World& world_;
    std::vector<double> frames_; // seconds
#ifdef WITH_SCREEN
    std::unique_ptr<Engine::Screen> screen_;
    std::unique_ptr<Engine::UiPainter> interface_;
#endif
};
