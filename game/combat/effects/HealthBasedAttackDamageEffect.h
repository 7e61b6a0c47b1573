#pragma once

#include "game/combat/Effect.h"

namespace Tovak {

// The more hit points are lost, the harder the unit strikes: one step for each share of `value`.
class HealthBasedAttackDamageEffect : public Effect
{
public:
    float bonusDamagePercPerStep = 0;

    void UpdateData(EffectContext& context, EffectData& data) const override;
    void FinishData(EffectContext& context, EffectData& data) const override;
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
