#pragma once

#include "engine/content/Asset.h"
#include "game/campaign/spawning/ISpawnableDataContainer.h"
#include "game/core/pools/Pool.h"

namespace Engine {
class Template;
}

namespace Tovak {

// Spawns copies of one pick-up for all players of a match; only on its server.
class NetworkBaseSpawnable : public Engine::Asset, public ISpawnableDataContainer
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnEnabled() override;

    const std::shared_ptr<Engine::Template>& Prefab() const { return prefab; }

    // Somewhere around the point. Returns none: nobody but the pool keeps it.
    ISpawnable* Spawn(const Engine::SceneObject& point, float radius, Engine::SceneObject* parent) override;
    void ClearActive() override;
    void Clear() override;
    void WarmUp() override {}

private:
    ISpawnable& CreateNewInstance() const;

    float yOffset = 0; // metres above 0, wherever the point is
    std::shared_ptr<Engine::Template> prefab;
    bool usePool = true; // nothing is spawned without
    std::shared_ptr<Pool<ISpawnable>> pool;
};

} // namespace Tovak
