/*
 * Carries out screen changes one at a time. The public moves only queue a request and lock the
 * current screen; OnUpdate hands the next request to Take, which alters the stack and, except for
 * an instant disable, starts the Transition coroutine. That coroutine plays the change over
 * several frames, and isTransitioning holds the queue back until it ends. Hooks and callbacks run
 * guarded, so one that throws is logged and the following steps still happen.
 */
#include "game/ui/framework/navigator/ScreensActivityTracker.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/log/Log.h"
#include "engine/ui/CanvasGroup.h"
#include "game/core/ServiceProvider.h"
#include "game/core/camera/ICameraService.h"
#include "game/ui/framework/Utils.h"

namespace Tovak {

using namespace Engine;

namespace {

const RegisterComponent<ScreensActivityTracker> registration("ScreensActivityTracker");

// A hook that raises must not leave the player in a half-done transition.
template <class Step> void Guarded(Step step)
{
    try {
        step();
    } catch (...) {
        Log::Failure("A screen's transition", std::current_exception());
    }
}

void Run(const ScreensActivityTracker::Action& action)
{
    if (action)
        Guarded(action);
}

void Lock(const Ref<IUIScreenController>& screen, bool locked)
{
    if (screen)
        Guarded([&] { screen->CanvasGroup().SetInteractable(!locked); });
}

} // namespace

void ScreensActivityTracker::Describe(Fields& fields)
{
    fields("circleScreen", circleScreen)("circleInFeedbacks", circleInFeedbacks);
    fields("circleOutFeedbacks", circleOutFeedbacks)("circleAroundFeedbacks", circleAroundFeedbacks);
}

void ScreensActivityTracker::OnUpdate()
{
    if (isTransitioning || transitionsQueue.empty())
        return;
    // Taken off the queue before Take runs, so hooks called from there no longer find this request
    // waiting.
    const TransitionData transition = std::move(transitionsQueue.front());
    transitionsQueue.pop_front();
    Take(transition);
}

void ScreensActivityTracker::MoveForward(TransitionData transition)
{
    Queue(std::move(transition), TransitionType::MOVE_FORWARD);
}

void ScreensActivityTracker::MoveBackward(TransitionData transition)
{
    Queue(std::move(transition), TransitionType::MOVE_BACKWARD);
}

void ScreensActivityTracker::MoveBackTillScreen(TransitionData transition)
{
    Queue(std::move(transition), TransitionType::MOVE_BACKWARD_TILL_EARLIEST);
}

void ScreensActivityTracker::DisableScreenInstant(IUIScreenController& targetScreen)
{
    Queue({.targetScreen = targetScreen}, TransitionType::DISABLE_INSTANT);
}

// The screen takes no more taps: a second one in the same frame would ask for the same again.
void ScreensActivityTracker::Queue(TransitionData transition, TransitionType type)
{
    // A type set by the caller wins, which is how MoveBackTillScreen can be asked for
    // MOVE_BACKWARD_TILL_LATEST.
    if (!transition.transitionType)
        transition.transitionType = type;
    transitionsQueue.push_back(std::move(transition));
    Lock(Current(), true);
}

void ScreensActivityTracker::SetActiveScreen(IUIScreenController& screen)
{
    // Through the reference, typeid gives the actual class of the screen. PopTill compares it even
    // when the screen itself is gone.
    screensActive.push_back({screen, typeid(screen)});
}

IUIScreenController* ScreensActivityTracker::Current() const
{
    return screensActive.empty() ? nullptr : screensActive.back().screen.Get();
}

bool ScreensActivityTracker::Contains(const IUIScreenController& screen) const
{
    return std::any_of(screensActive.begin(), screensActive.end(),
                       [&](const Entry& entry) { return entry.screen.Get() == &screen; }) ||
           std::any_of(transitionsQueue.begin(), transitionsQueue.end(), [&](const TransitionData& queued) {
               // A queued DISABLE_INSTANT takes its screen away, so it doesn't count as on the way
               // in.
               return queued.targetScreen.Get() == &screen &&
                      queued.transitionType != TransitionType::DISABLE_INSTANT;
           });
}

void ScreensActivityTracker::DoCircleIn()
{
    ActivateCircle(true);
    PlayCircle(circleAroundFeedbacks);
}

void ScreensActivityTracker::DoCircleOut()
{
    ActivateCircle(true);
    PlayCircle(circleOutFeedbacks);
}

void ScreensActivityTracker::DisableCircle()
{
    ActivateCircle(false);
}

void ScreensActivityTracker::ActivateCircle(bool active)
{
    if (circleScreen)
        circleScreen->SetActive(active);
}

// The slow one may still be closing.
float ScreensActivityTracker::PlayCircle(const Ref<FeedbackSequence>& feedbacks)
{
    if (circleAroundFeedbacks)
        circleAroundFeedbacks->Stop();
    return Utils::PlayInRealTime(feedbacks);
}

void ScreensActivityTracker::Take(const TransitionData& transition)
{
    // Both are read before the stack changes, so current stays the screen that leaves even when
    // its entry has been popped.
    IUIScreenController* const target = transition.targetScreen.Get();
    IUIScreenController* const current = Current();
    const size_t depth = screensActive.size();
    // MOVE_BACKWARD finds its destination on the stack and needs no target. For the others, the
    // target may have been destroyed while the request waited.
    if (transition.transitionType != TransitionType::MOVE_BACKWARD && !target)
        return Drop("the screen is gone");

    switch (*transition.transitionType) {
    case TransitionType::DISABLE_INSTANT:
        if (depth == 0)
            return Drop("there is no screen to disable");
        // The entry is still on the stack during these hooks, so Current() returns it there. The
        // target must be the top screen, because the pop that follows takes the top entry without
        // comparing.
        Disable(*target);
        screensActive.pop_back();
        break;
    case TransitionType::MOVE_FORWARD:
        // Pushed before the transition begins, so Current() is the arriving screen from here on,
        // and requests made meanwhile lock that one.
        screensActive.push_back({target, typeid(*target)});
        Start(transition, target, current);
        break;
    case TransitionType::MOVE_BACKWARD:
        // Going back takes two entries and a living screen under the top one: at a depth of 2, the
        // destination is entry 0.
        if (depth < 2 || !screensActive[depth - 2].screen)
            return Drop("there is no screen to go back to");
        screensActive.pop_back();
        Start(transition, Current(), current);
        break;
    case TransitionType::MOVE_BACKWARD_TILL_EARLIEST:
    case TransitionType::MOVE_BACKWARD_TILL_LATEST:
        if (depth == 0)
            return Drop("there is no screen to go back from");
        // The target is not pushed here: its entry is expected on the stack already, and only
        // those above it go.
        PopTill(transition);
        Start(transition, target, current);
        break;
    }
}

void ScreensActivityTracker::Disable(IUIScreenController& screen)
{
    // Each step has its own guard, so a hook that throws can't keep the screen from being hidden.
    Guarded([&] { screen.BeforeFeedbacks(false); });
    Guarded([&] { screen.OnAfterFeedbacks(false); });
    Guarded([&] { screen.Parent().SetActive(false); });
    Guarded([&] { screen.OnTransitionFinished(false); });
}

// The screens that go were hidden before; nobody calls their hooks.
void ScreensActivityTracker::PopTill(const TransitionData& transition)
{
    const IUIScreenController& target = *transition.targetScreen;
    if (transition.transitionType == TransitionType::MOVE_BACKWARD_TILL_LATEST) {
        // Looks for this very screen from the top down: with A, B, C and the target B, only C
        // goes. The target must be on the stack, or the loop empties it.
        while (!screensActive.empty() && screensActive.back().screen.Get() != &target)
            screensActive.pop_back();
        return;
    }
    // Compares classes from the bottom up: with Menu, Shop, Map, Shop and a Shop as target, Menu
    // and the first Shop remain. If the class isn't there, the stack stays as it is.
    const auto earliest = std::find_if(screensActive.begin(), screensActive.end(),
                                       [&](const Entry& entry) { return entry.type == typeid(target); });
    if (earliest != screensActive.end())
        screensActive.erase(earliest + 1, screensActive.end());
}

void ScreensActivityTracker::Start(const TransitionData& transition, IUIScreenController* newScreen,
                                   IUIScreenController* prevScreen)
{
    // Set before the coroutine starts, because the coroutine is what clears it.
    isTransitioning = true;
    StartRoutine(Transition(transition, newScreen, prevScreen));
}

// The parameters are taken by value because the coroutine outlives its caller, whose request is a
// local of OnUpdate. The screens come as Refs since they may be destroyed during a wait.
Routine ScreensActivityTracker::Transition(TransitionData transition, Ref<IUIScreenController> newScreen,
                                           Ref<IUIScreenController> prevScreen)
{
    Lock(newScreen, true);
    if (prevScreen) {
        Lock(prevScreen, true);
        Guarded([&] { prevScreen->BeforeFeedbacks(false); });
        // Tested once more, as the hook just called may have destroyed the screen.
        const float seconds = transition.playPrevFeedbacksOut && prevScreen
                                  ? Utils::PlayInRealTime(prevScreen->OutFeedbacks())
                                  : 0;
        // Without feedbacks there is no wait, and the change goes on in the same frame.
        if (seconds > 0)
            co_await RealSeconds(seconds);
    }
    if (transition.playCircleIn) {
        ActivateCircle(true);
        co_await NextFrame();
        const float seconds = PlayCircle(circleInFeedbacks);
        co_await RealSeconds(seconds);
    }
    // The waits above leave time for the old screen to disappear, hence another test.
    if (prevScreen) {
        Guarded([&] { prevScreen->OnAfterFeedbacks(false); });
        Guarded([&] { prevScreen->OnTransitionFinished(false); });
        Guarded([&] { prevScreen->Parent().SetActive(false); });
    }

    Guarded([&] {
        const bool blur = newScreen->UseCameraBlur();
        Service<ICameraService>().ActivateCameraBlur(blur);
    });
    // The old screen is hidden by now. The new one is turned on before its hook, which can so work
    // on active objects.
    Guarded([&] { newScreen->Parent().SetActive(true); });
    Guarded([&] { newScreen->BeforeFeedbacks(true); });
    Run(transition.OnBeforeCircleOut);
    // Also turns the circle off when it closed but is not to open again; otherwise it would stay
    // over the new screen.
    ActivateCircle(transition.playCircleOut);
    if (transition.playCircleOut) {
        co_await NextFrame();
        const float seconds = PlayCircle(circleOutFeedbacks);
        co_await RealSeconds(seconds);
    }

    // OnAfterFeedbacks comes once on either path: before OnNewStarted when no feedbacks are
    // wanted, else after they have played.
    if (!transition.playNewFeedbacksIn)
        Guarded([&] { newScreen->OnAfterFeedbacks(true); });
    Run(transition.OnNewStarted);
    if (transition.playNewFeedbacksIn) {
        const float seconds = newScreen ? Utils::PlayInRealTime(newScreen->InFeedbacks()) : 0;
        if (seconds > 0)
            co_await RealSeconds(seconds);
        Guarded([&] { newScreen->OnAfterFeedbacks(true); });
    }
    Guarded([&] { newScreen->OnTransitionFinished(true); });
    // Unlocked before the last callback. If that callback asks for another change, Queue locks the
    // screen again, and an unlock after it would undo that.
    Lock(newScreen, false);
    Run(transition.OnTransitionFinished);
    // Lets OnUpdate take the next request. An exception that escaped any step above would skip
    // this and stop the queue for good, so new steps that may throw need a guard too.
    isTransitioning = false;
}

void ScreensActivityTracker::Drop(const char* reason)
{
    Log::Error(std::string("A screen change was dropped: ") + reason);
    // Queue locked the current screen when the request came in. No transition will run to unlock
    // the screen at its end, so it is done here.
    Lock(Current(), false);
}

} // namespace Tovak
