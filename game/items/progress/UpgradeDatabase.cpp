/*
 * Describes the list of upgrades as one asset and checks that their numbers are distinct.
 */
#include "game/items/progress/UpgradeDatabase.h"

#include "engine/content/Fields.h"
#include "game/items/data/GuidIndex.h"

#include <map>

namespace Tovak {

namespace {
const Engine::RegisterAsset<UpgradeDatabase> registration("UpgradeDatabase");
}

void UpgradeDatabase::Describe(Engine::Fields& f)
{
    f("allUpgrades", allUpgrades);
}

void UpgradeDatabase::OnEnabled()
{
    // Dropped at the end: it serves for the duplicate check in AddNew, not for lookups.
    std::map<int, std::shared_ptr<UpgradeData>> index;
    for (const auto& upgrade : allUpgrades)
        AddNew(index, upgrade->GUID, upgrade, "an upgrade");
}

} // namespace Tovak
