#pragma once

#include "engine/net/CharacterProcessor.h"
#include "engine/net/Networked.h"
#include "engine/net/Pose.h"
#include "engine/net/RolledBack.h"
#include "engine/scene/Event.h"
#include "game/combat/attack/MovementBlockState.h"
#include "game/core/IActivatable.h"
#include "game/core/input/DirectionTranslator.h"
#include "game/multiplayer/avatar/body/NetworkInputContainer.h"

namespace Engine {
class Animator;
class AudioSource;
class NetworkCharacter;
class Sound;
} // namespace Engine

namespace Tovak {

class IBonusManager;
class NetworkAnimatorSyncer;
struct BonusContainer;

// Walks and dashes an avatar, as fast as the campaign's hero.
class NetworkMovementController : public Engine::NetworkBehaviour,
                                  public Engine::CharacterProcessor,
                                  public IActivatable
{
public:
    Engine::Networked<bool> IsDash{this, "IsDash"};
    Engine::Networked<Engine::TickTimer> DashTimer{this, "DashTimer"};
    // These two build on what the server has run, not on what this peer expected of it.
    Engine::Networked<Engine::Millimetres> DashDirection{this, "DashDirection"};
    Engine::Networked<Engine::Thousandths> MoveSpeed{this, "MoveSpeed"};

    Engine::Event<> OnDashFinishedFixed;     // within the tick
    Engine::Event<float> OnMoveStateChanged; // the speed that is shown, each frame

    void ProcessInput(const NetworkInputContainer& input, MovementBlockState blockState);
    void DoDash(Engine::Vec3 direction);
    void SetLookDirection(Engine::Vec3 direction);
    void SetLookRotation(Engine::Quat rotation);
    void Teleport(Engine::Vec3 position);
    void UpgradeSpeed(float perc);
    void Activate(bool active) override;
    bool IsActive() const { return isActive; }
    Engine::Vec3 ToWorld(Engine::Vec2 stick) const { return translator.GetDirection(stick.x, stick.y); }

    void OnCreated() override;
    void OnSpawned() override;
    void OnRender() override;
    void Describe(Engine::Fields& fields) override;

    int Priority() const override { return 1; }
    bool IsProcessing() const override { return isActive; }
    void SetInputProperties(Engine::CharacterMotion& motion) override;
    void SetKinematicDirection(Engine::CharacterMotion& motion) override;
    void SetKinematicVelocity(Engine::CharacterMotion& motion) override;
    void OnStay(const Engine::CharacterMotion& motion) override;

private:
    void OnBonusUpdated(const BonusContainer& bonus);
    Engine::Vec3 DashVelocity() const;
    void RecordDistance();
    void OnLocomotionUpdate();
    void OnLocomotionExit();

    float maxSpeed = 13, speedDefault = 7.5f, accelerationDefault = 1.5f; // the last one for each tick
    Engine::Vec3 gravity{0, -20, 0};
    float maxGroundAngle = 60;
    Engine::Ref<Engine::AudioSource> audioSource;
    std::shared_ptr<Engine::Sound> runClip, idleClip;
    float animDuraion = 0.55f; // of a dash, in seconds, as the next two
    float moveDashAnimStartOffset = 0.04f, moveDashAnimEndOffset = 0.08f;
    float moveDashStartSpeed = 7, moveDashMaxSpeed = 15;

    Engine::RolledBack<bool> isActive{this};
    float tempSpeed = 0, TempAcceleration = 0; // with the bonus
    bool isShownActive = false, isRun = false;
    Engine::Vec3 prevPosition{0};
    float distance = 0; // not yet reported
    uint16_t prevTeleports = 0;
    DirectionTranslator translator;
    Engine::Ref<Engine::NetworkCharacter> character;
    Engine::Ref<Engine::Animator> animator;
    Engine::Ref<IBonusManager> bonusManager;
    Engine::Ref<NetworkAnimatorSyncer> animatorSyncer;
};

} // namespace Tovak
