#include "engine/scene/Pace.h"

#include "engine/scene/World.h"

#include <cmath>
#include <ctime>
#include <thread>

namespace Engine {

namespace {

constexpr int MostFramesAtOnce = 8; // a display of 8 pictures a second still plays at full speed

} // namespace

Pace::Pace(int number)
    : owed_(std::fmod(std::chrono::duration<double>(last_).count() + Time::FrameSeconds - TurnOf(number),
                      Time::FrameSeconds))
{
}

// By steps of the golden ratio any numbers in a row lie about evenly.
double Pace::TurnOf(int number)
{
    constexpr double Golden = 0.6180339887498949;
    return std::fmod(number * Golden, 1) * Time::FrameSeconds;
}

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
    if (const double tooMany = std::floor(owed_ / FrameSeconds) - MostFramesAtOnce; tooMany > 0) {
        world.GetTime().Skip(tooMany * FrameSeconds); // the machine slept, or cannot keep up
        owed_ -= tooMany * FrameSeconds;
    }
    do { // the last frame still comes after the order to quit
        world.Frame();
        owed_ -= FrameSeconds;
    } while (owed_ >= FrameSeconds && !world.IsQuitting());
}

} // namespace Engine
