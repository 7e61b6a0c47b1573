#include "engine/scene/Pace.h"

#include "engine/scene/World.h"

#include <ctime>
#include <thread>

namespace Engine {

namespace {

constexpr int MostFramesAtOnce = 8; // a display of 8 pictures a second still plays at full speed

} // namespace

// Counts on while the machine sleeps, which the standard library's clocks do not.
std::chrono::nanoseconds Pace::Now()
{
    timespec time{};
    clock_gettime(CLOCK_BOOTTIME, &time);
    return std::chrono::seconds(time.tv_sec) + std::chrono::nanoseconds(time.tv_nsec);
}

void Pace::Play(World& world)
{
    constexpr double FrameSeconds = Time::FrameSeconds;
    const auto follow = [this] {
        const auto now = Now();
        owed_ += std::chrono::duration<double>(now - std::exchange(last_, now)).count();
    };
    for (follow(); owed_ < FrameSeconds; follow())
        std::this_thread::sleep_for(std::chrono::duration<double>(FrameSeconds - owed_));
    if (const double most = MostFramesAtOnce * FrameSeconds; owed_ > most) {
        world.GetTime().Skip(owed_ - most); // the machine slept, or cannot keep up
        owed_ = most;
    }
    do { // the last frame still comes after the order to quit
        world.Frame();
        owed_ -= FrameSeconds;
    } while (owed_ >= FrameSeconds && !world.IsQuitting());
}

} // namespace Engine
