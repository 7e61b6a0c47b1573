/*
 * Heals the target at once or bit by bit, depending on the duration. Exactly 0 heals in StartData,
 * anything above 0 heals in UpdateData, and a negative duration heals in neither.
 */
#include "game/combat/effects/DizHealEffect.h"

#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/scene/SceneObject.h"
#include "game/combat/EffectData.h"
#include "game/combat/IAttackable.h"
#include "game/combat/looks/ParticleSystemHandler.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<DizHealEffect> registration("DizHealEffect");

void Heal(const EffectContext& context, float share)
{
    if (IAttackable* unit = context.target->Find<IAttackable>())
        unit->Heal(share, true);
}

} // namespace

void DizHealEffect::StartData(EffectContext& context, EffectData& data) const
{
    if (data.duration == 0)
        Heal(context, data.value);
}

void DizHealEffect::UpdateData(EffectContext& context, EffectData& data) const
{
    // Each frame gives its part of the whole: a value of 0.3 over 3 seconds heals 0.002 in a frame
    // of 0.02 seconds.
    if (data.duration > 0)
        Heal(context, context.deltaTime * data.value / data.duration);
}

void DizHealEffect::ActivateRender(EffectContext& context, const EffectData& data)
{
    // Only a lasting heal uses the base effect's look. EffectsManager discards the render of an
    // instant one right after activating it, so that one spawns separate particles below.
    if (data.duration > 0) {
        Effect::ActivateRender(context, data);
        return;
    }
    IsFinished = false;
    if (!instantParticles || !context.particlesTransform)
        return;
    Engine::SceneObject& shown = instantParticles->Instantiate(context.particlesTransform.Get());
    shown.SetLocalPosition(positionOffset);
    // A handler that the template already brings is used again rather than doubled.
    auto* handler = shown.Find<ParticleSystemHandler>();
    (handler ? *handler : shown.AddComponent<ParticleSystemHandler>()).Play();
}

void DizHealEffect::Describe(Engine::Fields& f)
{
    Effect::Describe(f);
    f("instantParticles", instantParticles);
}

} // namespace Tovak
