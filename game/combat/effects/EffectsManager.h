#pragma once

#include "engine/scene/Component.h"
#include "game/combat/Effect.h"
#include "game/combat/IEffectsManager.h"
#include "game/core/IResetable.h"

#include <vector>

namespace Tovak {

// Keeps the effects that run on a unit of the campaign and ends them when their time is up. They age
// with the game's time, and not at all while the component is switched off.
class EffectsManager : public Engine::Component, public IEffectsManager, public IResetable
{
public:
    void OnCreated() override;
    void OnUpdate() override;

    void AddEffect(std::shared_ptr<Effect> effect, float value, float duration) override;
    void AddEffect(const EffectData& effectData) override;
    Engine::SceneObject& SkillParticlesTransform() const override;
    void StopAllEffects() override {}
    // Without finishing them: the bonuses go with the bonus manager's own reset.
    void _Reset() override;

    void Describe(Engine::Fields& fields) override;

private:
    struct Running
    {
        EffectData data;
        std::shared_ptr<Effect> effect; // a copy of its own, which shows the particles
    };
    void Finish(size_t index);

    Engine::Ref<Engine::SceneObject> skillParticlesTransform;
    std::vector<Running> effects;
    EffectContext context;
};

} // namespace Tovak
