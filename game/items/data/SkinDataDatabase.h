#pragma once

#include "engine/content/Asset.h"
#include "engine/text/Localization.h"
#include "game/items/data/GuidIndex.h"
#include "game/items/data/SkinPart.h"

#include <vector>

namespace Tovak {

class CostumeSkinData;
class HatSkinData;
class SkinData;

struct SkinSet
{
    std::string GUID;
    std::string Name;
    std::shared_ptr<CostumeSkinData> costumeData; // or none
    std::shared_ptr<HatSkinData> hatData;         // or none
    void Describe(Engine::Fields& fields);
};

// All skins by their sets, and what skin bonuses cost.
class SkinDataDatabase : public Engine::Asset
{
public:
    struct LocalizedSkinPartNames
    {
        SkinPart Type = SkinPart::COSTUME;
        Engine::LocalizedText LocalizedString;
        void Describe(Engine::Fields& fields);
    };

    int skinSetPartsCount = 2;      // that make a complete set
    float skinSetBonus = 0.2f;      // what it adds, a fraction
    int gemsToUnlockOrReroll = 250; // a skin's bonus
    std::vector<SkinSet> skinSets;
    std::vector<LocalizedSkinPartNames> localizedSkinPartNames;
    Engine::LocalizedText CostumeLocalizedString, HatLocalizedString;

    std::shared_ptr<SkinData> GetSkinDataFromGUID(uint16_t guid) const; // or none
    std::string GetLocalizedPartName(SkinPart part) const;
    const std::vector<SkinSet>& GetAllSkinSets() const { return skinSets; }
    bool SkinIsSetPart(const SkinData& skinData) const; // of a set that has both parts

    void Describe(Engine::Fields& fields) override;
    void OnEnabled() override;

private:
    std::unordered_map<std::string, size_t> skinSetsDB;
    GuidIndex<SkinData> skinsDB;
};

} // namespace Tovak
