#pragma once

namespace Engine {
class CanvasGroup;
class FeedbackSequence;
class SceneObject;
} // namespace Engine

namespace Tovak {

// What the navigator asks of every full screen. Derive from UIScreenController.
class IUIScreenController
{
public:
    virtual ~IUIScreenController() = default;

    virtual Engine::SceneObject& Parent() const = 0; // shown and hidden with the screen
    virtual bool IsBase() const = 0;
    virtual int BaseIntent() const = 0;
    virtual bool UseCameraBlur() const = 0;
    virtual Engine::CanvasGroup& CanvasGroup() const = 0; // locked while the screen comes or goes
    virtual Engine::FeedbackSequence* InFeedbacks() const = 0;
    virtual Engine::FeedbackSequence* OutFeedbacks() const = 0;

    // `isIn` tells arriving from leaving. The usual place to refresh and subscribe, and to unsubscribe.
    virtual void BeforeFeedbacks(bool isIn) = 0;
    virtual void OnAfterFeedbacks(bool isIn) = 0;
    // Leaving: still shown. Arriving: the very end.
    virtual void OnTransitionFinished(bool isIn) = 0;
};

} // namespace Tovak
