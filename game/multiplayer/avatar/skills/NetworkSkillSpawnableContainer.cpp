/*
 * Keeps one turret ready for a skill and moves it at each use instead of making a new one. Init
 * must run first: on the server it spawns the turret far away and sets it up, elsewhere it only
 * keeps the data. Without a turret Spawn and Dispose do nothing.
 */
#include "game/multiplayer/avatar/skills/NetworkSkillSpawnableContainer.h"

#include "engine/log/Log.h"
#include "engine/net/Runner.h"
#include "game/items/skills/SpawnSkillData.h"
#include "game/multiplayer/avatar/skills/NetworkTurretController.h"

using namespace Engine;

namespace Tovak {

uint8_t NetworkSkillSpawnableContainer::GUID() const
{
    return skillData->SpawnSkillGUID;
}

void NetworkSkillSpawnableContainer::Init(std::shared_ptr<SpawnSkillData> newSkillData, SceneObject& owner,
                                          int level, uint8_t team)
{
    skillData = std::move(newSkillData);
    Runner& runner = owner.Find<NetworkObject>()->GetRunner();
    if (!runner.IsServer())
        return;
    constexpr Vec3 Away(-10000, -10000, -10000);
    const NetworkObject* made =
        skillData->NetworkTemplate ? runner.Spawn(*skillData->NetworkTemplate, Away) : nullptr;
    turret = made ? made->Find<NetworkTurretController>() : nullptr;
    if (turret)
        turret->Setup(skillData, owner, level, team);
    else
        Log::Error("The skill " + skillData->Name() + " places nothing in a match");
}

void NetworkSkillSpawnableContainer::Spawn(Vec3 position, Quat rotation)
{
    if (!turret)
        return;
    turret->Object().SetPosition(position);
    turret->Init(position, rotation);
}

void NetworkSkillSpawnableContainer::Dispose()
{
    // The turret may have gone already, or the match have stopped. Emptying the reference makes a
    // second Dispose, such as the destructor's, do nothing.
    if (turret && turret->GetNetworkObject().IsValid() && turret->GetRunner().IsRunning())
        turret->GetRunner().Despawn(&std::exchange(turret, {})->GetNetworkObject());
}

} // namespace Tovak
