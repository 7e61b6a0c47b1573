#include "game/combat/effects/StunEffect.h"

#include "engine/content/Template.h"
#include "engine/scene/SceneObject.h"
#include "game/combat/IStunnable.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<StunEffect> registration("StunEffect");

void Stun(const EffectContext& context, bool value)
{
    if (IStunnable* unit = context.target->Find<IStunnable>())
        unit->Stun(value);
}

} // namespace

void StunEffect::StartData(EffectContext& context, EffectData&) const
{
    Stun(context, true);
}

void StunEffect::FinishData(EffectContext& context, EffectData&) const
{
    Stun(context, false);
}

// A reset does not finish effects, and the flag must not outlive them.
void StunEffect::OnReset(EffectContext& context, EffectData&) const
{
    Stun(context, false);
}

} // namespace Tovak
