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

    // MoveForward({.targetScreen = shop, .playCircleOut = true})
    void MoveForward(TransitionData transition);
    // Leaves whatever screen is on top, whoever asks.
    void MoveBackward(TransitionData transition = {});
    // To the deepest screen of the target's class, unless the record says otherwise.
    void MoveBackTillScreen(TransitionData transition);
    // For a screen on top of the stack. The one below it is not shown.
    void DisableScreenInstant(IUIScreenController& targetScreen);

    // Puts the first screen on the stack, without any transition.
    void SetActiveScreen(IUIScreenController& screen);
    // None when there is none or it was destroyed. Tell its class with dynamic_cast.
    IUIScreenController* Current() const;
    // On the stack or on its way there.
    bool Contains(const IUIScreenController& screen) const;
    bool IsTransitioning() const { return isTransitioning; }

    // The circle alone, at once: it covers a respawn. It closes slowly around the fallen.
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

    void Queue(TransitionData transition, TransitionType type);
    void Take(const TransitionData& transition);
    void Disable(IUIScreenController& screen);
    void PopTill(const TransitionData& transition);
    void Start(const TransitionData& transition, IUIScreenController* newScreen,
               IUIScreenController* prevScreen);
    Engine::Routine Transition(TransitionData transition, Engine::Ref<IUIScreenController> newScreen,
                               Engine::Ref<IUIScreenController> prevScreen);
    void ActivateCircle(bool active);
    float PlayCircle(const Engine::Ref<Engine::FeedbackSequence>& feedbacks);
    void Drop(const char* reason);

    std::vector<Entry> screensActive;
    std::deque<TransitionData> transitionsQueue;
    bool isTransitioning = false;

    Engine::Ref<Engine::SceneObject> circleScreen;
    Engine::Ref<Engine::FeedbackSequence> circleInFeedbacks, circleOutFeedbacks, circleAroundFeedbacks;
};

} // namespace Tovak
