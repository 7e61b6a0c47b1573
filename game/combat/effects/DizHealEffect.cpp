#include "game/combat/effects/DizHealEffect.h"

#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/scene/SceneObject.h"
#include "game/combat/EffectData.h"
#include "game/combat/IAttackable.h"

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
    if (data.duration > 0)
        Heal(context, context.deltaTime * data.value / data.duration);
}

void DizHealEffect::Describe(Engine::Fields& f)
{
    Effect::Describe(f);
    f("instantParticles", instantParticles);
}

} // namespace Tovak
