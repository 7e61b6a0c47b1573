#pragma once

#include "game/combat/Effect.h"

namespace Tovak {

// Stuns an enemy while it runs; nobody else minds.
class StunEffect : public Effect
{
public:
    void StartData(EffectContext& context, EffectData& data) const override;
    void FinishData(EffectContext& context, EffectData& data) const override;
    void OnReset(EffectContext& context, EffectData& data) const override;
};

} // namespace Tovak
