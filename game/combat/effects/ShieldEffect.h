#pragma once

#include "game/combat/Effect.h"

namespace Tovak {

// Nothing hurts the unit while it runs.
class ShieldEffect : public Effect
{
public:
    void StartData(EffectContext& context, EffectData& data) const override;
    void FinishData(EffectContext& context, EffectData& data) const override;
    void OnReset(EffectContext& context, EffectData& data) const override;
};

} // namespace Tovak
