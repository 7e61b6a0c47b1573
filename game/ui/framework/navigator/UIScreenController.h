#pragma once

#include "engine/scene/Component.h"
#include "game/ui/framework/navigator/IUIScreenController.h"

namespace Tovak {

// Base of the screens. It stands on an object that is always active; only `parent` below it comes
// and goes. The answers given here are those of an overlay.
class UIScreenController : public Engine::Component, public IUIScreenController
{
public:
    void Describe(Engine::Fields& fields) override;

    Engine::SceneObject& Parent() const override { return *parent; }
    bool IsBase() const override { return false; }
    int BaseIntent() const override { return 3; }
    bool UseCameraBlur() const override { return true; }
    Engine::CanvasGroup& CanvasGroup() const override { return *canvasGroup; }
    Engine::FeedbackSequence* InFeedbacks() const override { return inFeedbacks.Get(); }
    Engine::FeedbackSequence* OutFeedbacks() const override { return outFeedbacks.Get(); }
    void BeforeFeedbacks(bool /*isIn*/) override {}
    void OnAfterFeedbacks(bool /*isIn*/) override {}
    void OnTransitionFinished(bool /*isIn*/) override {}

protected:
    // Leaves the screen on top of the stack, as an overlay's close button does.
    void MoveBackward();

    Engine::Ref<Engine::SceneObject> parent;
    Engine::Ref<Engine::CanvasGroup> canvasGroup;
    Engine::Ref<Engine::FeedbackSequence> inFeedbacks, outFeedbacks;
};

} // namespace Tovak
