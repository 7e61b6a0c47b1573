#pragma once

#include "engine/content/Asset.h"
#include "game/campaign/spawning/ISpawnableDataContainer.h"
#include "game/core/assets/AssetReferenceWrapper.h"
#include "game/core/pools/Pool.h"

#include <memory>

namespace Tovak {

// Spawns copies of a heavy template that is loaded only while it is needed: a boss.
class SimpleAddressablesSpawnable : public Engine::Asset, public ISpawnableDataContainer
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnEnabled() override;

    // Where there is no ground near, the object stays where it was last.
    ISpawnable* Spawn(const Engine::SceneObject& tranform, float radius,
                      Engine::SceneObject* parentTransform) override;
    void ClearActive() override;
    void Clear() override; // lets go of the template, too
    void WarmUp() override { prefabReference.WarmUp(); }

private:
    ISpawnable& Create();

    AssetReferenceWrapper prefabReference;
    float yOffset = 0; // metres above the ground
    bool useCustomSpawnParent = false;
    std::shared_ptr<Pool<ISpawnable>> pool;
    Engine::Ref<Engine::SceneObject> spawnParent; // as given last
};

} // namespace Tovak
