#pragma once

#include "engine/scene/Ref.h"
#include "engine/scene/Routine.h"

#include <functional>
#include <string>

namespace Engine {
class Button;
class CanvasGroup;
class FeedbackSequence;
struct Color;
struct ColorBlock;
} // namespace Engine

namespace Tovak {

// What screens have in common. Start the routines on the caller's own component.
class Utils
{
public:
    // Plays the sequence and tells when it has ended, in real time. None ends at once.
    static Engine::Routine TransitionRoutine(Engine::Ref<Engine::FeedbackSequence> feedbacks,
                                             std::function<void()> OnCompleted);
    // Plays it in real time, since screens move while the game stands, and gives its duration;
    // 0 for none.
    static float PlayInRealTime(Engine::Ref<Engine::FeedbackSequence> feedbacks);

    static bool IsButtonInteractable(const Engine::Button& button);

    static std::string FormatTimeString(int seconds); // "2h 5m"
    static void GetHoursAndMinutesFromTime(int seconds, int& hours, int& minutes);

    // `delay` seconds to the colour, as many back, `repeats` ways in all.
    static Engine::Routine ButtonFlash(Engine::Ref<Engine::Button> button,
                                       Engine::ColorBlock defaultColorBlock, Engine::Color color, float delay,
                                       int repeats);
    static Engine::Routine CanvasGroupFade(Engine::Ref<Engine::CanvasGroup> canvasGroup, float duration,
                                           float targetA);
};

} // namespace Tovak
