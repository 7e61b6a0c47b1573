/*
 * Holds the skins grouped in sets and answers by guid, by part and by set. OnEnabled derives two
 * lookups from the sets: one from a set's GUID to its position, one from a skin's guid to the
 * skin. Both must be rebuilt when the sets change.
 */
#include "game/items/data/SkinDataDatabase.h"

#include "engine/content/EnumNames.h"
#include "engine/content/Fields.h"
#include "game/items/data/SkinData.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<SkinDataDatabase> registration("SkinDataDatabase");

} // namespace

std::shared_ptr<SkinData> SkinDataDatabase::GetSkinDataFromGUID(uint16_t guid) const
{
    return FindIn(skinsDB, guid);
}

std::string SkinDataDatabase::GetLocalizedPartName(SkinPart part) const
{
    for (const LocalizedSkinPartNames& name : localizedSkinPartNames)
        if (name.Type == part)
            return name.LocalizedString.Get();
    // A part without a text of its own falls back to the name of its enum value.
    return std::string(Engine::NameOf(part));
}

bool SkinDataDatabase::SkinIsSetPart(const SkinData& skinData) const
{
    const auto found = skinSetsDB.find(skinData.SkinSetName);
    // The lookup gives a position, not a set. A set with only a hat or only a costume can't be
    // completed, so its skin is no set part.
    return found != skinSetsDB.end() && skinSets[found->second].costumeData &&
           skinSets[found->second].hatData;
}

void SkinDataDatabase::OnEnabled()
{
    // Both lookups are emptied before they are filled, or a second run would raise on the first
    // set.
    skinSetsDB.clear();
    for (size_t i = 0; i < skinSets.size(); ++i)
        AddNew(skinSetsDB, skinSets[i].GUID, i, "a skin set");
    skinsDB.clear();
    for (const SkinSet& set : skinSets) {
        // Either half may be missing. Costumes and hats go into one index, so they can't share a
        // guid, even across sets. SkinData is named as the type because the pointers are to its
        // subclasses.
        if (set.costumeData)
            AddToIndex<SkinData>(skinsDB, set.costumeData);
        if (set.hatData)
            AddToIndex<SkinData>(skinsDB, set.hatData);
    }
}

void SkinDataDatabase::Describe(Engine::Fields& f)
{
    f("skinSetPartsCount", skinSetPartsCount)("skinSetBonus", skinSetBonus);
    f("gemsToUnlockOrReroll", gemsToUnlockOrReroll)("skinSets", skinSets);
    f("localizedSkinPartNames", localizedSkinPartNames)("CostumeLocalizedString", CostumeLocalizedString);
    f("HatLocalizedString", HatLocalizedString);
}

void SkinSet::Describe(Engine::Fields& f)
{
    f("GUID", GUID)("Name", Name)("costumeData", costumeData)("hatData", hatData);
}

void SkinDataDatabase::LocalizedSkinPartNames::Describe(Engine::Fields& f)
{
    f("Type", Type)("LocalizedString", LocalizedString);
}

} // namespace Tovak
