/*
 * Spawns pooled copies of a template that is loaded on demand. Spawn notes the parent, draws a
 * place and asks the pool, which calls Create when it needs a new object. Clear empties the pool
 * before it lets go of the template.
 */
#include "game/campaign/spawning/SimpleAddressablesSpawnable.h"

#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "game/campaign/spawning/SpawnPlace.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterAsset<SimpleAddressablesSpawnable> registration("SimpleAddressablesSpawnable");
}

void SimpleAddressablesSpawnable::Describe(Fields& f)
{
    f("prefabReference", prefabReference.Reference())("yOffset", yOffset);
    f("useCustomSpawnParent", useCustomSpawnParent);
    f.Check(std::dynamic_pointer_cast<Template>(prefabReference.Reference()) != nullptr, "prefabReference",
            "the template to spawn");
}

void SimpleAddressablesSpawnable::OnEnabled()
{
    // Spawn, ClearActive and Clear need this pool, so enabling has to come before them.
    pool =
        std::make_shared<Pool<ISpawnable>>([this]() -> ISpawnable& { return Create(); }, [](ISpawnable&) {});
}

ISpawnable& SimpleAddressablesSpawnable::Create()
{
    const auto loaded = std::dynamic_pointer_cast<Template>(prefabReference.GetAssetDirect());
    if (!loaded)
        throw std::runtime_error("The template of " + Name() + " did not load");
    SceneObject& object = loaded->Instantiate();
    auto* spawnable = object.Find<ISpawnable>();
    if (!spawnable) {
        // Without this the useless copy would stay in the scene, as the pool never receives it.
        object.Destroy();
        throw std::logic_error("The root of " + loaded->Name() + " can't be spawned");
    }
    // Only a new object gets its parent here; a reused one isn't moved to a parent given later.
    if (useCustomSpawnParent && spawnParent)
        object.SetParent(spawnParent.Get());
    else
        Service<IMasterManagerService>().SetSpawnParentTransformAsParent(object);
    return *spawnable;
}

ISpawnable* SimpleAddressablesSpawnable::Spawn(const SceneObject& tranform, float radius,
                                               SceneObject* parentTransform)
{
    // Has to precede RequestObj, which may run Create, and that reads spawnParent.
    spawnParent = parentTransform;
    const std::optional<Vec3> place = DrawSpawnPlace(tranform.Position(), radius);
    ISpawnable& spawned = pool->RequestObj();
    if (place)
        spawned.Transform().SetPose(*place + Up * yOffset, NoRotation);
    return &spawned;
}

void SimpleAddressablesSpawnable::ClearActive()
{
    pool->ReleaseActive();
}

void SimpleAddressablesSpawnable::Clear()
{
    pool->Clear();
    prefabReference.ReleaseAsset(true);
}

} // namespace Tovak
