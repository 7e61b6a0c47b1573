#pragma once

#include <chrono>

namespace Engine {

class World;

// Lets a world live at the pace of real time, with a window or without:
//   Pace pace;
//   while (!world.IsQuitting())
//       pace.Play(world);
class Pace
{
public:
    Pace() = default;
    // For one of many worlds that share a core, each in its own process: whatever their numbers are, their
    // frames begin in turn and don't wait for each other.
    explicit Pace(int number);
    // How long after a whole frame of the clock those of this number begin: seconds.
    static double TurnOf(int number);

    // As many frames as are due; sleeps until there is one.
    void Play(World& world);

private:
    std::chrono::nanoseconds last_ = Now();
    double owed_ = 0; // real seconds not yet played

    static std::chrono::nanoseconds Now();
};

} // namespace Engine
