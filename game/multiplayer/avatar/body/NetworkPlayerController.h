#pragma once

#include "engine/net/NetworkedArray.h"
#include "engine/net/Pose.h"
#include "engine/net/RemoteCall.h"
#include "engine/net/RolledBack.h"
#include "game/core/time/TimerHandle.h"
#include "game/multiplayer/avatar/body/NetworkBonusContainer.h"
#include "game/multiplayer/avatar/body/TickOrders.h"

namespace Engine {
class Animator;
class Collider;
class FeedbackSequence;
class Hitbox;
class Particles;
} // namespace Engine

namespace Tovak {

class IAttackSkillManager;
class IRespawnable;
class ITimersManager;
class NetworkAttackController;
class NetworkMovementController;
class NetworkPlayerInventory;
class RangedThreatAreaDB;
struct NetworkInputContainer;

// A player's avatar in a match: hands each tick's input to its parts, and leads it through death and back.
//
// Activate runs in ticks, which a phone may run again: parts change only their state there, and follow it
// in OnRender with what is seen.
class NetworkPlayerController : public Engine::NetworkBehaviour
{
public:
    Engine::Networked<bool> IsActive{this, "IsActive"}; // moves, fights, can be hit
    Engine::Networked<uint16_t> lastPickUpIndex{this, "lastPickUpIndex"};
    Engine::NetworkedArray<uint8_t, 5> pickUpsArgs{this, "pickUpsArgs"};
    Engine::Networked<bool> GameHasFinished{this, "GameHasFinished",
                                            &NetworkPlayerController::OnGameHasFinishedChanged};
    // With these the phone brings its avatar back in the very tick in which the server does.
    Engine::Networked<Engine::Thousandths> respawnDelay{this, "respawnDelay"};
    Engine::Networked<uint8_t> spawnPointId{this, "spawnPointId"};
    Engine::Networked<bool> isAway{this, "isAway", &NetworkPlayerController::OnAwayChanged}; // before a life
    Engine::Networked<uint16_t> lives{this, "lives", &NetworkPlayerController::OnNextLife}; // after the first

    Engine::PlayerRef playerRef() const;
    bool CanUseSkills() const; // his hands are free
    bool CanStrike() const;    // now, or after the blow that he is at

    // On the server
    void Setup(Engine::PlayerRef player, uint8_t newTeam);
    void SetRespawnPointID(uint8_t id) { spawnPointId = id; }
    void InitRespawnSequence(float preRespawnDelay, float newRespawnDelay); // seconds
    void SetGameFinished();
    void OnPickUp(uint8_t pickableGUID);

    void Activate(bool active);
    void EnableRepresentation(bool enable);

    int TickOrder() const override { return TickOrders::Controller; }
    void OnCreated() override;
    void OnSpawned() override;
    void OnTick() override;
    void OnRender() override;
    void OnDespawned() override;
    void Describe(Engine::Fields& fields) override;

private:
    Engine::RemoteCall<NetworkBonusContainer> RPC_SetUpgrades{this, Engine::Caller::InputAuthority,
                                                              &NetworkPlayerController::SetUpgrades};
    void SetUpgrades(NetworkBonusContainer bonus);

    void BecomeTheLocalPlayers();
    void Steer(const NetworkInputContainer& input);
    void UseSkill(const NetworkInputContainer& input);
    bool IsPerformingSkill() const;
    bool IsForMe() const; // its player sits here, and his game goes on

    // Between rounds nobody fights.
    void OnStartPlayHandler();
    void OnRoundEndHandler() { Activate(false); }

    void PreRespawn();
    void Respawn();
    void OnPrerespawnTimerUpdated(float remainingTime);
    void OnRespawnTimerUpdated(float remainingTime);
    void OnGameHasFinishedChanged();

    void OnDeath();
    void OnAwayChanged();
    void CircleOut();
    void OnNextLife();
    void ShowActive(bool active);
    void ShowPickUp();
    Engine::Routine Disappear();

    Engine::Ref<Engine::FeedbackSequence> onPickUpFeedbacks;
    Engine::Ref<Engine::Particles> trailParticles;
    float threatAreaYOffset = 0.06f;
    std::shared_ptr<RangedThreatAreaDB> threatAreaDB;
    std::vector<Engine::Ref<Engine::SceneObject>> representationObjects;
    TimerHandle respawnTimerHandle = TimerHandle::RESPAWN, preRespawnTimerHandle = TimerHandle::PRERESPAWN;
    float afterDeathDisappearDelay = 1.5f;

    Engine::RolledBack<bool> isActive{this};    // what the parts were told
    Engine::RolledBack<bool> throwsAside{this}; // to where the mouse points, however he runs
    bool isShownActive = false;
    uint16_t lastPickUpProcessedIndex = 0;
    int respawnTimerInt = std::numeric_limits<int>::max(); // the last whole second shown
    bool hasPlayedCircleIn = false, hasPlayedCircleOut = false, hasUpgrades = false;
    Engine::RoutineHandle disappearRoutine;
    std::vector<Engine::Ref<Engine::Collider>> colliders;
    std::vector<Engine::Ref<Engine::Hitbox>> hitboxes;
    Engine::Ref<Engine::Animator> animator;
    Engine::Ref<ITimersManager> timers;
    Engine::Ref<NetworkMovementController> movement;
    Engine::Ref<NetworkAttackController> attacks;
    Engine::Ref<NetworkPlayerInventory> inventory;
    Engine::Ref<IAttackSkillManager> skills;
};

} // namespace Tovak
