#include "game/multiplayer/avatar/pickups/NetworkBaseSpawnable.h"

#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/net/Runner.h"
#include "engine/scene/World.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterAsset<NetworkBaseSpawnable> registration("NetworkBaseSpawnable");
}

void NetworkBaseSpawnable::Describe(Fields& f)
{
    f("prefab", prefab)("yOffset", yOffset)("usePool", usePool);
    f.Check(prefab != nullptr, "prefab", "the template to spawn");
}

void NetworkBaseSpawnable::OnEnabled()
{
    if (usePool)
        pool = std::make_shared<Pool<ISpawnable>>([this]() -> ISpawnable& { return CreateNewInstance(); },
                                                  [](ISpawnable&) {});
}

ISpawnable& NetworkBaseSpawnable::CreateNewInstance() const
{
    auto* spawnable = World::Get().Find<Runner>()->Spawn(*prefab)->Find<ISpawnable>();
    if (!spawnable)
        throw std::logic_error("The root of " + prefab->Name() + " can't be spawned");
    return *spawnable;
}

ISpawnable* NetworkBaseSpawnable::Spawn(const SceneObject& point, float radius, SceneObject*)
{
    if (!pool)
        return nullptr;
    const Vec3 away = World::Get().GetRandom().InSphere() * radius, middle = point.Position();
    pool->RequestObj(Vec3(middle.x + away.x, yOffset, middle.z + away.z));
    return nullptr;
}

void NetworkBaseSpawnable::ClearActive()
{
    if (pool)
        pool->ReleaseActive();
}

void NetworkBaseSpawnable::Clear()
{
    if (pool)
        pool->Clear();
}

} // namespace Tovak
