#pragma once

#include "engine/scene/Routine.h"

#include <functional>

namespace Engine {
class Component;
}

namespace Tovak {

// Counts the seconds of an offer in real time, since the game stands meanwhile: shows each one down to
// 0, and ends a second after that. A member of the component that makes the offer.
class Countdown
{
public:
    Countdown(Engine::Component& owner, std::function<void(int)> OnShow, std::function<void()> OnEnd);

    void Set(int seconds) { seconds_ = seconds; }
    void Pause();
    void Continue(); // with the number that it showed, for a whole second

private:
    Engine::Routine Run();

    Engine::Component& owner_;
    const std::function<void(int)> show_;
    const std::function<void()> end_;
    int seconds_ = 0;
    Engine::RoutineHandle routine_;
};

} // namespace Tovak
