#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

#include <vector>

namespace Engine {
class Animator;
class FeedbackSequence;
class Material;
class Model;
class Particles;
} // namespace Engine

namespace Tovak {

// The box on the ceremony's stage: drops, waits for a tap, and bursts open.
class ContainerCeremonyController : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;

    // Hides it, so that the next intro starts afresh; `state` false ends its stars as well.
    void Enable(bool state);
    void UpdateRarityMaterial(std::shared_ptr<Engine::Material> material);
    void PlayIntroAnimation();
    void PlayOpenAnimation();
    void HandleLandingAnimationEvent(); // these two are called by the animations
    void HandleOpenAnimationEvent();

    Engine::Event<> OnLandAnimationEvent;
    Engine::Event<> OnOpenAnimationEvent;

private:
    std::vector<Engine::Ref<Engine::Particles>> starParticles;
    Engine::Ref<Engine::FeedbackSequence> landFeedbacks, openFeedbacks; // or none
};

} // namespace Tovak
