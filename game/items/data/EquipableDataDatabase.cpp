/*
 * Accessories are kept in a list from content, and OnEnabled builds a second view of it, by guid.
 * Lookups by guid find nothing until that has run, while the search by type walks the list itself.
 */
#include "game/items/data/EquipableDataDatabase.h"

#include "engine/content/Fields.h"
#include "game/items/data/EquipableData.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<EquipableDataDatabase> registration("EquipableDataDatabase");

} // namespace

// An unknown guid gives a null pointer, not an exception.
std::shared_ptr<EquipableData> EquipableDataDatabase::GetEquipableDataFromGUID(uint16_t guid) const
{
    return FindIn(equipablesDB, guid);
}

std::vector<std::shared_ptr<EquipableData>>
EquipableDataDatabase::GetAllEquipablesOfType(EquipableType type) const
{
    std::vector<std::shared_ptr<EquipableData>> found;
    for (const auto& equipable : equipables)
        if (equipable->EquipableType == type)
            found.push_back(equipable);
    return found;
}

void EquipableDataDatabase::OnEnabled()
{
    // A shared guid raises before the assignment, so the earlier index then stays in place.
    equipablesDB = IndexByGuid<EquipableData>(equipables);
}

void EquipableDataDatabase::Describe(Engine::Fields& f)
{
    f("equipables", equipables);
}

} // namespace Tovak
