/*
 * Gives screens their shared helpers: feedback sequences in real time, remaining time as short
 * text, and fades made frame by frame. Both fades test their Ref again as they go, since its
 * object may vanish while they wait. They advance by the world's Delta(), whereas
 * TransitionRoutine() waits in real seconds.
 */
#include "game/ui/framework/Utils.h"

#include "engine/feedback/FeedbackSequence.h"
#include "engine/math/Colors.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"

namespace Tovak {

using namespace Engine;

Routine Utils::TransitionRoutine(Ref<FeedbackSequence> feedbacks, std::function<void()> OnCompleted)
{
    if (feedbacks) {
        const float seconds = PlayInRealTime(feedbacks);
        co_await RealSeconds(seconds);
    }
    if (OnCompleted)
        OnCompleted();
}

float Utils::PlayInRealTime(Ref<FeedbackSequence> feedbacks)
{
    if (!feedbacks)
        return 0;
    // The flag stays set on the sequence afterwards.
    feedbacks->realTime = true;
    feedbacks->Play();
    return feedbacks->TotalDuration();
}

bool Utils::IsButtonInteractable(const Button& button)
{
    return button.IsInteractable();
}

std::string Utils::FormatTimeString(int seconds)
{
    if (seconds <= 0)
        return {};
    int hours = 0, minutes = 0;
    GetHoursAndMinutesFromTime(seconds, hours, minutes);
    // Never less than "1m": 45 seconds have 0 whole minutes and still give "1m".
    if (hours == 0)
        return std::to_string(std::max(1, minutes)) + "m";
    // Left-over seconds are dropped: 3659 gives "1h".
    return std::to_string(hours) + "h" + (minutes > 0 ? " " + std::to_string(minutes) + "m" : "");
}

void Utils::GetHoursAndMinutesFromTime(int seconds, int& hours, int& minutes)
{
    hours = std::max(0, seconds) / 3600;
    minutes = std::max(0, seconds) % 3600 / 60;
}

Routine Utils::ButtonFlash(Ref<Button> button, ColorBlock defaultColorBlock, Color color, float delay,
                           int repeats)
{
    const Color from = defaultColorBlock.normal;
    for (int repeat = 0; repeat < repeats; ++repeat) {
        // Even passes go from 0 up to `delay`, odd ones back. So 2 repeats make one full flash,
        // and an odd number leaves the button in `color`.
        const float direction = repeat % 2 == 0 ? 1.f : -1.f;
        float time = repeat % 2 == 0 ? 0 : delay;
        do {
            if (!button)
                co_return;
            time += direction * button->GetWorld().GetTime().Delta();
            // The last step overshoots the range, hence the clamp.
            const float part = delay > 0 ? Clamp01(time / delay) : 1;
            ColorBlock colors = defaultColorBlock;
            // All four states get the colour, so that the flash shows whichever one the button is
            // in.
            colors.normal = colors.highlighted = colors.pressed = colors.disabled = Mixed(from, color, part);
            button->SetColors(colors);
            co_await NextFrame();
        } while (time >= 0 && time <= delay);
    }
}

Routine Utils::CanvasGroupFade(Ref<CanvasGroup> canvasGroup, float duration, float targetA)
{
    const float from = canvasGroup ? canvasGroup->Alpha() : 0;
    for (float time = 0; canvasGroup && time <= duration;) {
        time += canvasGroup->GetWorld().GetTime().Delta();
        canvasGroup->SetAlpha(Lerp(from, targetA, duration > 0 ? time / duration : 1));
        // The step that passes `duration` does not wait, so the routine ends in that same frame.
        if (time <= duration)
            co_await NextFrame();
    }
}

} // namespace Tovak
