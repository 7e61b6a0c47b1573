/*
 * Makes avatars for the players of a match and puts them on spawn points. For each player
 * SpawnAllPlayers asks GetAvailableSpawnPoint, which takes the first free point in list order and
 * marks it used. When none fits, Share picks one at random. OnEnabled gives the points their delay
 * from the match settings.
 */
#include "game/multiplayer/arena/NetworkPlayerSpawner.h"

#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/log/Log.h"
#include "engine/net/Runner.h"
#include "engine/scene/World.h"
#include "game/core/utils/StringUtils.h"
#include "game/multiplayer/arena/PlayerSpawnPoint.h"
#include "game/multiplayer/avatar/body/NetworkMovementController.h"
#include "game/multiplayer/avatar/body/NetworkPlayerController.h"
#include "game/multiplayer/session/MultiplayerManager.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<NetworkPlayerSpawner> registration("NetworkPlayerSpawner");
}

void NetworkPlayerSpawner::Describe(Fields& f)
{
    f("avatar", avatar)("spawnPoints", spawnPoints);
    f.Check(avatar != nullptr, "avatar", "the template of the players' avatars");
}

void NetworkPlayerSpawner::OnEnabled()
{
    TrackedWhileEnabled::OnEnabled();
    const MultiplayerManager* match = MultiplayerManager::Instance();
    // Init also frees the point. Without a match the delay is 0.
    for (const Ref<PlayerSpawnPoint>& point : spawnPoints)
        point->Init(match ? match->SpawnPointResetTime : 0);
}

NetworkPlayerSpawner::PlayerObjects
NetworkPlayerSpawner::SpawnAllPlayers(Runner& runner, const NetworkSession::PlayerEntries& players,
                                      int teamCount) const
{
    PlayerObjects spawned;
    for (const auto& [player, data] : players) {
        Log::Info("Trying to spawn player " + std::to_string(player.value) + " ~ team ~ " +
                  std::to_string(data.Team));
        const PlayerSpawnPoint* point = GetAvailableSpawnPoint(data.Team, teamCount);
        if (!point) {
            Log::Error("There are no available spawn points");
            // No point comes back only when the list is empty, so the other players would fare no
            // better. Those already spawned are still returned.
            break;
        }
        NetworkObject* made = runner.Spawn(*avatar, Vec3(0), NoRotation, player);
        auto& movement = *made->Find<NetworkMovementController>();
        // The avatar was made at the origin, so its place and look direction are set here, before
        // it learns its player and team.
        movement.Teleport(point->GetWorldPosition());
        movement.SetLookDirection(point->GetTransform().Forward());
        made->Find<NetworkPlayerController>()->Setup(player, data.Team);
        spawned[player] = made;
    }
    return spawned;
}

PlayerSpawnPoint* NetworkPlayerSpawner::GetAvailableSpawnPoint(int team, int teamCount) const
{
    for (const Ref<PlayerSpawnPoint>& point : spawnPoints) {
        if (teamCount != 0)
            Log::Info("Checking spawn point " + point->Object().Name() + " is Available " +
                      StringUtils::Written(point->IsAvailble()) + " team -> " + std::to_string(point->Team));
        if (point->IsAvailble() && (teamCount == 0 || point->Team == team)) {
            // Marked at once, so the next player in the same loop gets another point: with A and B
            // free, the first takes A and the second B.
            point->Use();
            return point.Get();
        }
    }
    Log::Error(teamCount == 0 ? "Cant find available spawn point spawning on same"
                              : "Not enough spawn points available! add couple more failed to get spawn "
                                "point for team player " +
                                    std::to_string(team));
    // A shared point isn't marked as used again, so its running wait isn't prolonged.
    return Share(team, teamCount);
}

PlayerSpawnPoint* NetworkPlayerSpawner::Share(int team, int teamCount) const
{
    // A copy, so that the filter leaves the spawner's own list whole.
    auto candidates = spawnPoints;
    if (teamCount != 0)
        std::erase_if(candidates, [team](const auto& point) { return point->Team != team; });
    // Without a point for this team, those of the others are better than none.
    if (candidates.empty())
        candidates = spawnPoints;
    if (candidates.empty())
        return nullptr;
    const int count = static_cast<int>(candidates.size());
    return candidates[static_cast<size_t>(GetWorld().GetRandom().Int(0, count))].Get();
}

} // namespace Tovak
