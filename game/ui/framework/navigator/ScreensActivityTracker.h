#pragma once

#include "game/core/Singleton.h"
#include "game/ui/framework/navigator/TransitionData.h"

#include <deque>
#include <typeindex>
#include <vector>

namespace Engine {
class FeedbackSequence;
}

namespace Tovak {

// The navigator: shows and hides every full screen, one request after the other, and keeps the way
// that the player took as a stack. All requests return at once.
class ScreensActivityTracker : public Singleton<ScreensActivityTracker>
{
public:
    using Action = std::function<void()>;

    void Describe(Engine::Fields& fields) override;
    void OnUpdate() override;

    void MoveForward(IUIScreenController& newScreen, bool playPrevFeedbacksOut, bool playCircleIn,
                     bool playCircleOut, bool playNewFeedbacksIn, Action OnNewStarted = {},
                     Action OnBeforeCircleOut = {}, Action OnTransitionFinished = {});
    // Leaves whatever screen is on top, whoever asks.
    void MoveBackward(IUIScreenController& currentScreen, bool playPrevFeedbacksOut, bool playCircleIn,
                      bool playCircleOut, bool playNewFeedbacksIn, Action OnNewStarted = {},
                      Action OnBeforeCircleOut = {}, Action OnTransitionFinished = {});
    // `firstFound`: to this very screen; otherwise to the deepest one of its class.
    void MoveBackTillScreen(IUIScreenController& targetScreen, bool firstFound, bool playPrevFeedbacksOut,
                            bool playCircleIn, bool playCircleOut, bool playNewFeedbacksIn,
                            Action OnNewStarted = {}, Action OnBeforeCircleOut = {},
                            Action OnTransitionFinished = {});
    // The record's own type decides, whichever of the three is called.
    void MoveForward(TransitionData transition);
    void MoveBackward(TransitionData transition);
    void MoveBackTillScreen(TransitionData transition);
    // For a screen on top of the stack. The one below it is not shown.
    void DisableScreenInstant(IUIScreenController& targetScreen);

    // Puts the first screen on the stack, without any transition.
    void SetActiveScreen(IUIScreenController& screen);
    // None when there is none or it was destroyed. Tell its class with dynamic_cast.
    IUIScreenController* Current() const;
    bool IsTransitioning() const { return isTransitioning; }

    // The circle alone, at once: it covers a respawn.
    void DoCircleIn();
    void DoCircleOut();
    void DisableCircle();

private:
    // The class survives the screen, which may be destroyed while it lies in the stack.
    struct Entry
    {
        Engine::Ref<IUIScreenController> screen;
        std::type_index type;
    };

    void Take(const TransitionData& transition);
    void Disable(IUIScreenController& screen);
    void PopTill(const TransitionData& transition);
    void Start(const TransitionData& transition, IUIScreenController* newScreen,
               IUIScreenController* prevScreen);
    Engine::Routine Transition(TransitionData transition, Engine::Ref<IUIScreenController> newScreen,
                               Engine::Ref<IUIScreenController> prevScreen);
    void ActivateCircle(bool active);
    void Drop(const char* reason);

    std::vector<Entry> screensActive;
    std::deque<TransitionData> transitionsQueue;
    bool isTransitioning = false;

    Engine::Ref<Engine::SceneObject> circleScreen;
    Engine::Ref<Engine::FeedbackSequence> circleInFeedbacks, circleOutFeedbacks;
};

} // namespace Tovak
