/*
 * Makes copies of a template on demand, from a pool or one by one. OnEnabled builds the pool if
 * wanted; Spawn draws a place, then takes an object from the pool or calls Create, which the pool
 * also uses. ClearActive and Clear reach pooled objects only.
 */
#include "game/campaign/spawning/BaseSpawnable.h"

#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/log/Log.h"
#include "game/campaign/spawning/SpawnPlace.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterAsset<BaseSpawnable> registration("BaseSpawnable");
}

void BaseSpawnable::Describe(Fields& f)
{
    f("prefab", prefab)("yOffset", yOffset)("usePool", usePool);
    f.Check(prefab != nullptr, "prefab", "the template to spawn");
}

void BaseSpawnable::OnEnabled()
{
    if (usePool)
        pool = std::make_shared<Pool<ISpawnable>>(
            [this]() -> ISpawnable& {
                ISpawnable& made = Create();
                Service<IMasterManagerService>().SetSpawnParentTransformAsParent(made.Transform());
                return made;
            },
            [](ISpawnable&) {});
}

ISpawnable& BaseSpawnable::Create() const
{
    SceneObject& object = prefab->Instantiate();
    auto* spawnable = object.Find<ISpawnable>();
    if (!spawnable) {
        // Destroyed before the throw, or the useless copy would stay in the world.
        object.Destroy();
        throw std::logic_error("The root of " + prefab->Name() + " can't be spawned");
    }
    return *spawnable;
}

ISpawnable* BaseSpawnable::Spawn(const SceneObject& tranform, float radius, SceneObject*)
{
    const std::optional<Vec3> place = DrawSpawnPlace(tranform.Position(), radius);
    if (!place) {
        Log::Info("failed to spawn!");
        return nullptr;
    }
    // Ground at height 2 and a yOffset of 0.5 put it at 2.5.
    const Vec3 position = *place + Up * yOffset;
    // A template that can't be spawned is logged and gives null, as a missing place does, so
    // callers have one result to test.
    try {
        if (pool)
            return &pool->RequestObj(position, NoRotation);
        ISpawnable& made = Create();
        made.Transform().SetPose(position, NoRotation);
        return &made;
    } catch (const std::exception& error) {
        Log::Error("Failed to spawn. Spawner-> " + Name() + ": " + error.what());
        return nullptr;
    }
}

void BaseSpawnable::ClearActive()
{
    if (pool)
        pool->ReleaseActive();
}

void BaseSpawnable::Clear()
{
    if (pool)
        pool->Clear();
}

} // namespace Tovak
