/*
 * Declares the list of heroes and the lookup by guid over it, which gives null for an unknown guid
 * or before OnEnabled.
 */
#pragma once

#include "engine/content/Asset.h"
#include "game/items/data/GuidIndex.h"

#include <vector>

namespace Tovak {

class HeroData;

class HeroesDB : public Engine::Asset
{
public:
    std::vector<std::shared_ptr<HeroData>> AllHeroes;

    std::shared_ptr<HeroData> GetHeroFromGUID(uint16_t guid) const { return FindIn(Dictionary, guid); }

    void Describe(Engine::Fields& fields) override;
    void OnEnabled() override;

private:
    GuidIndex<HeroData> Dictionary;
};

} // namespace Tovak
