#pragma once

#include "engine/scene/Component.h"
#include "game/core/ISubscriber.h"
#include "game/core/events/MapEvents.h"

namespace Engine {
class FeedbackSequence;
class Label;
} // namespace Engine

namespace Tovak {

// Counts the hits of a series. It collapses when the series ends, and with the sub-map.
class HitCounterUIController : public Engine::Component, public ISubscriber<OnSubMapExit>
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnStart() override;

    void UpdateCounter(int value); // counted from 0; -1 collapses it
    void Handler(const void* sender, const OnSubMapExit& e) override;

private:
    Engine::Ref<Engine::SceneObject> hitCounterParent;
    Engine::Ref<Engine::Label> counterText;
    Engine::Ref<Engine::FeedbackSequence> onUpdateCounterFeedbacks, onPopUpCounterFeedbacks,
        onPopOutCounterFeedbacks;
    int prevValue = 0;
};

} // namespace Tovak
