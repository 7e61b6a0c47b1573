#pragma once

#include "game/combat/Effect.h"

namespace Tovak {

// Gives back a share of the hit points, at once or spread over its duration.
class DizHealEffect : public Effect
{
public:
    std::shared_ptr<Engine::Template> instantParticles; // or none

    void StartData(EffectContext& context, EffectData& data) const override;
    void UpdateData(EffectContext& context, EffectData& data) const override;
    void ActivateRender(EffectContext& context, const EffectData& data) override;
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
