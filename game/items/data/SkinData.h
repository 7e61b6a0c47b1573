#pragma once

#include "game/core/assets/AssetReferenceWrapper.h"
#include "game/items/data/ItemData.h"
#include "game/items/data/SkinPart.h"

#include <vector>

namespace Tovak {

class HeroData;

// A costume or a hat.
class SkinData : public ItemData
{
public:
    struct HeroModelPair
    {
        std::shared_ptr<Tovak::HeroData> HeroData;
        AssetReferenceWrapper Model;
        void Describe(Engine::Fields& fields);
    };

    std::string SkinSetName; // the set's GUID
    Tovak::SkinPart SkinPart = Tovak::SkinPart::COSTUME;
    std::shared_ptr<Engine::Sprite> SkinInfoIcon;
    bool HasSpecialBonus = false;         // counts as a part of any set
    AssetReferenceWrapper modelReference; // a costume's material or a hat's template
    std::vector<HeroModelPair> heroCompatibleModelPairs;
    std::vector<std::shared_ptr<HeroData>> CompatibleHeroes; // none: all

    // The model as this hero wears it; 0 is no hero.
    void GetModel(AssetReferenceWrapper::Loaded OnLoaded, uint16_t equippedHeroGuid);
    bool IsHeroCompatible(uint16_t guid) const;
    bool IsHeroGlobalCompatible() const { return CompatibleHeroes.empty(); }
    virtual std::string GetPartLocalizedString() const;

    void Describe(Engine::Fields& fields) override;
};

class CostumeSkinData : public SkinData
{
};

class HatSkinData : public SkinData
{
};

} // namespace Tovak
