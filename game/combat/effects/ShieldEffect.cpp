/*
 * Switches the target's shield on when the effect starts and off when it finishes or is reset.
 */
#include "game/combat/effects/ShieldEffect.h"

#include "engine/content/Template.h"
#include "engine/scene/SceneObject.h"
#include "game/combat/IAttackable.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<ShieldEffect> registration("ShieldEffect");

void Enable(const EffectContext& context, bool enable)
{
    if (IAttackable* unit = context.target->Find<IAttackable>())
        unit->EnableShield(enable);
}

} // namespace

void ShieldEffect::StartData(EffectContext& context, EffectData&) const
{
    Enable(context, true);
}

void ShieldEffect::FinishData(EffectContext& context, EffectData&) const
{
    Enable(context, false);
}

// EffectsManager's reset doesn't call FinishData, so without this the shield would stay on after
// the effect is gone.
void ShieldEffect::OnReset(EffectContext& context, EffectData&) const
{
    Enable(context, false);
}

} // namespace Tovak
