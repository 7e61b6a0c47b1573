/*
 * Indexes the remaining items by guid in OnEnabled, so that GetItemFromGUID needn't search the
 * list.
 */
#include "game/items/data/MiscItemDB.h"

#include "engine/content/Fields.h"
#include "game/items/data/ItemData.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<MiscItemDB> registration("MiscItemDB");

} // namespace

void MiscItemDB::OnEnabled()
{
    Dictionary = IndexByGuid<ItemData>(Items);
}

void MiscItemDB::Describe(Engine::Fields& f)
{
    f("Items", Items);
}

} // namespace Tovak
