/*
 * Holds the lists of things that a spawner can choose from. Content fills a list of one concrete
 * type, and spawners see it only through the common interface.
 */
#pragma once

#include "engine/content/Asset.h"
#include "engine/content/Fields.h"
#include "game/campaign/spawning/ISpawnableDataContainer.h"

#include <memory>
#include <vector>

namespace Tovak {

class BaseSpawnable;
class SimpleAddressablesSpawnable;

// What a spawner may choose from.
class SpawnsListBase : public Engine::Asset
{
public:
    using Spawnables = std::vector<std::shared_ptr<ISpawnableDataContainer>>;
    virtual Spawnables GetSpawnables() const = 0;
};

// A list whose entries are all of one kind.
template <class Spawnable> class SpawnsListOf : public SpawnsListBase
{
public:
    // The braces pick the vector's range constructor, which converts each pointer to the
    // interface. The caller owns the new vector but shares the entries.
    Spawnables GetSpawnables() const override { return {spawnables.begin(), spawnables.end()}; }
    void Describe(Engine::Fields& f) override
    {
        f("spawnables", spawnables);
        // Refuses unresolved names, yet an empty list passes.
        f.Check(std::count(spawnables.begin(), spawnables.end(), nullptr) == 0, "spawnables",
                "names of things to spawn");
    }

private:
    std::vector<std::shared_ptr<Spawnable>> spawnables;
};

class SpawnsListSimple : public SpawnsListOf<BaseSpawnable>
{
};

class SpawnListAddressables : public SpawnsListOf<SimpleAddressablesSpawnable>
{
};

} // namespace Tovak
