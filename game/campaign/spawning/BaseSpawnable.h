/*
 * Declares an asset that hands out copies of its template through Spawn, pooled or not.
 */
#pragma once

#include "engine/content/Asset.h"
#include "game/campaign/spawning/ISpawnableDataContainer.h"
#include "game/core/pools/Pool.h"

#include <memory>

namespace Engine {
class Template;
}

namespace Tovak {

// Spawns copies of one template, whose root carries an ISpawnable.
class BaseSpawnable : public Engine::Asset, public ISpawnableDataContainer
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnEnabled() override;

    const std::shared_ptr<Engine::Template>& Prefab() const { return prefab; }

    // Null when no place is found or the making fails; parentTransform is not used.
    ISpawnable* Spawn(const Engine::SceneObject& tranform, float radius,
                      Engine::SceneObject* parentTransform) override;
    void ClearActive() override;
    void Clear() override;
    void WarmUp() override {}

private:
    ISpawnable& Create() const;

    std::shared_ptr<Engine::Template> prefab;
    float yOffset = 0; // metres above the ground
    bool usePool = true;
    // Stays null without usePool. Its maker holds a pointer to this asset, so it must not make
    // objects after the asset is gone.
    std::shared_ptr<Pool<ISpawnable>> pool;
};

} // namespace Tovak
