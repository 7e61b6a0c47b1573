/*
 * Looks up what converting items of a category costs, in a list filled from content; the first
 * entry for a category wins.
 */
#include "game/items/data/ConversionDatabase.h"

#include "engine/content/Fields.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<ConversionDatabase> registration("ConversionDatabase");

} // namespace

ConversionData ConversionDatabase::GetData(EquipedItemType type) const
{
    for (const ConversionData& entry : data)
        if (entry.Type == type)
            return entry;
    // The default's Type is WEAPON whatever was asked for, so it does not echo the request.
    return {};
}

void ConversionDatabase::Describe(Engine::Fields& f)
{
    f("data", data);
}

void ConversionData::Describe(Engine::Fields& f)
{
    f("Type", Type)("Amount", Amount)("Dollars", Dollars)("Gems", Gems);
}

} // namespace Tovak
