#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"
#include "game/combat/attack/MovementBlockState.h"
#include "game/core/IActivatable.h"
#include "game/core/IResetable.h"
#include "game/core/input/DirectionTranslator.h"

#include <memory>

namespace Engine {
class Animator;
class AudioSource;
class CharacterMover;
class Sound;
} // namespace Engine

namespace Tovak {

class IBonusManager;
struct BonusContainer;

// Moves the hero as the player's stick says, seen from the camera.
class PlayerMovementController : public Engine::Component, public IResetable, public IActivatable
{
public:
    void OnCreated() override;
    void Describe(Engine::Fields& fields) override;

    void Activate(bool activate) override;
    void _Reset() override;
    // Once a frame, also when he may not walk. `isDash` leaves this frame to the roll.
    void Move(float horizontalAxis, float verticalAxis, bool isDash, MovementBlockState blockState,
              float deltaTime, bool setAnim);
    void UpdateSpeeds(float percentage); // added to the defaults

    bool IsActive() const { return isActive; }
    float MoveSpeed() const { return moveSpeed; }
    Engine::Vec3 Velocity() const { return velocity; } // by the frame

    Engine::Event<float> OnMoveStateChanged; // each frame, with the square of the way; 0 when he stands

private:
    void OnBonusUpdated(const BonusContainer& bonus);
    void OnLocomotionUpdate();
    void OnLocomotionExit();
    void RecordDistance(float distance);

    float maxSpeed = 14;           // metres a second, whatever the bonuses
    float speedDefault = 6;        // metres a second
    float accelerationDefault = 1; // metres a second, gained in each frame
    float gravity = -0.2f;         // metres, by the frame
    std::shared_ptr<Engine::Sound> idleClip, runClip;
    Engine::Ref<Engine::AudioSource> audioSource;
    bool foceMinYPosition = false; // never below 0
    float animSpeedFactor = 4.5f;
    float minSqrDistanceToRecord = 5;

    bool isActive = false;
    float tempSpeed = 0, tempAccceleration = 0; // with bonuses
    Engine::Ref<Engine::Animator> animator;
    Engine::Ref<Engine::CharacterMover> characterController;
    Engine::Ref<IBonusManager> bonusManager;
    DirectionTranslator directionTranslator;
    float moveSpeed = 0; // metres, by the frame
    Engine::Vec3 velocity{0}, prevPos{0}, inputVector{0};
    bool isRun = false;
    float totalSqrDistance = 0;
};

} // namespace Tovak
