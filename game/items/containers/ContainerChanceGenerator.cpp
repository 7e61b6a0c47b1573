/*
 * Picks a box's type and quality by cumulative weight. One pass adds up the weights, a roll is
 * taken within that total, and a second pass stops at the entry whose running sum reaches the
 * roll. That entry fixes the quality, and the type is then drawn from its list.
 */
#include "game/items/containers/ContainerChanceGenerator.h"

#include "engine/content/Fields.h"
#include "engine/log/Log.h"
#include "game/core/utils/IListExtensions.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<ContainerChanceGenerator> registration("ContainerChanceGenerator");
}

void ContainerChanceGenerator::GetContainerTypeAndQuality(ContainerType& containerType,
                                                          WeaponQuality& quality) const
{
    float total = 0;
    for (const ContainerDropChances& entry : dropChances)
        total += entry.Chance;
    const float roll = Engine::World::Get().GetRandom().Float(0, total);
    float sum = 0;
    for (const ContainerDropChances& entry : dropChances) {
        sum += entry.Chance;
        // With weights 1 and 3 the total is 4; a roll of 2.5 passes the first sum, 1, and stops at
        // the second, 4.
        if (sum >= roll) {
            containerType = Multiplayer::IListExtensions::GetRandom(entry.ContainerTypes);
            quality = entry.Quality;
            return;
        }
    }
    // An empty dropChances ends up here, so the caller still gets a valid pair.
    Engine::Log::Info("Failed to generate random container attributes!");
    containerType = ContainerType::WEAPON;
    quality = WeaponQuality::COMMON;
}

void ContainerChanceGenerator::Describe(Engine::Fields& f)
{
    f("dropChances", dropChances);
}

void ContainerChanceGenerator::ContainerDropChances::Describe(Engine::Fields& f)
{
    f("Quality", Quality)("Chance", Chance)("ContainerTypes", ContainerTypes);
    f.Check(Chance >= 0, "Chance", "a weight of 0 or more");
    // GetContainerTypeAndQuality draws from this list, so it needs something to pick.
    f.Check(!ContainerTypes.empty(), "ContainerTypes", "at least one kind of box");
}

} // namespace Tovak
