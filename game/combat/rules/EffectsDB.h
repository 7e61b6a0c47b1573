#pragma once

#include "engine/content/Asset.h"
#include "game/combat/ICombatService.h"

namespace Tovak {

// All timed effects, by their number.
class EffectsDB : public Engine::Asset
{
public:
    std::vector<std::shared_ptr<Effect>> effects;
    ICombatService::Effects effectsDict;

    void OnEnabled() override;
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
