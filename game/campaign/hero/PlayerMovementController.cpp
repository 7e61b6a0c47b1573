#include "game/campaign/hero/PlayerMovementController.h"

#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/Sound.h"
#include "engine/content/Fields.h"
#include "engine/physics/CharacterMover.h"
#include "game/combat/clips/AnimConstants.h"
#include "game/core/AnimEventPublisher.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"
#include "game/core/stats/IStatsService.h"
#include "game/items/bonuses/IBonusManager.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<PlayerMovementController> registration("PlayerMovementController");
constexpr NameHash VerticalAxis = AnimConstants::VERTICAL_AXIS;

} // namespace

void PlayerMovementController::Describe(Fields& f)
{
    f("maxSpeed", maxSpeed)("speedDefault", speedDefault)("accelerationDefault", accelerationDefault);
    f("gravity", gravity)("idleClip", idleClip)("runClip", runClip)("audioSource", audioSource);
    f("foceMinYPosition", foceMinYPosition)("animSpeedFactor", animSpeedFactor);
    f("minSqrDistanceToRecord", minSqrDistanceToRecord);
}

void PlayerMovementController::OnCreated()
{
    const SceneObject& camera = Service<IMasterManagerService>().GetVirtualCamera();
    directionTranslator = DirectionTranslator(camera.Forward(), camera.Right());
    bonusManager = Find<IBonusManager>();
    animator = FindInChildren<Animator>();
    characterController = Find<CharacterMover>();
    tempAccceleration = accelerationDefault;
    tempSpeed = speedDefault;
    if (AnimEventPublisher* const locomotion = AnimEventPublisher::Find(*animator, "Locomotion")) {
        locomotion->OnExitAction.Add(this, &PlayerMovementController::OnLocomotionExit);
        locomotion->OnUpdateAction.Add(this, &PlayerMovementController::OnLocomotionUpdate);
    }
    prevPos = GetTransform().Position();
}

void PlayerMovementController::Activate(bool activate)
{
    isActive = activate;
    if (audioSource)
        audioSource->Stop();
    characterController->SetEnabled(activate);
    bonusManager->OnBonusUpdated().Remove(this, &PlayerMovementController::OnBonusUpdated);
    if (activate) {
        bonusManager->OnBonusUpdated().Add(this, &PlayerMovementController::OnBonusUpdated);
        if (audioSource)
            audioSource->volume = 1;
        UpdateSpeeds(bonusManager->GetBonus(BonusType::SPEED));
        prevPos = GetTransform().Position(); // he was brought here, he did not walk
    } else {
        animator->SetFloat(VerticalAxis, 0);
        velocity = inputVector = Vec3(0);
        moveSpeed = 0;
    }
}

void PlayerMovementController::_Reset()
{
    tempSpeed = speedDefault;
    tempAccceleration = accelerationDefault;
    animator->SetFloat(VerticalAxis, 0);
    totalSqrDistance = 0;
}

void PlayerMovementController::UpdateSpeeds(float percentage)
{
    const float factor = 1 + percentage;
    tempSpeed = std::clamp(factor * speedDefault, 0.0f, maxSpeed);
    tempAccceleration = std::max(factor * accelerationDefault, 0.0f);
}

void PlayerMovementController::OnBonusUpdated(const BonusContainer& bonus)
{
    UpdateSpeeds(bonus.runBonusPerc);
}

void PlayerMovementController::Move(float horizontalAxis, float verticalAxis, bool isDash,
                                    MovementBlockState blockState, float deltaTime, bool setAnim)
{
    Transform& transform = GetTransform();
    inputVector = Vec3(0);
    if (!isDash) {
        if (blockState != MovementBlockState::BLOCK_ALL)
            inputVector = directionTranslator.GetDirection(horizontalAxis, verticalAxis);
        moveSpeed += tempAccceleration * deltaTime;
        Vec3 step = inputVector * moveSpeed;
        moveSpeed = Length(step);
        if (const float longest = tempSpeed * deltaTime; moveSpeed > longest) {
            step *= longest / moveSpeed;
            moveSpeed = longest;
        }
        velocity = {step.x, 0, step.z};
        characterController->Move({step.x, gravity, step.z});
        if (setAnim)
            animator->SetFloat(VerticalAxis, Length(inputVector) * animSpeedFactor);
        if (blockState != MovementBlockState::BLOCK_LOOK_AT)
            transform.LookAt(transform.Position() + velocity);
    }
    const Vec3 way = transform.Position() - prevPos;
    OnMoveStateChanged(!isDash && velocity != Vec3(0) ? glm::dot(way, way) : 0.0f);
    velocity = way;
    RecordDistance(Length(Vec3(way.x, 0, way.z)));
    if (const Vec3 position = transform.Position(); foceMinYPosition && position.y < 0)
        transform.SetPosition({position.x, 0, position.z});
    prevPos = transform.Position();
}

// In metres: squares of single frames would make fast heroes travel further than slow ones.
void PlayerMovementController::RecordDistance(float distance)
{
    totalSqrDistance += distance;
    if (totalSqrDistance < minSqrDistanceToRecord)
        return;
    const auto portion = static_cast<uint32_t>(std::ceil(minSqrDistanceToRecord));
    Service<IStatsService>().Report(StatKey::DISTANCE_TRAVELLED, portion);
    totalSqrDistance = 0;
}

void PlayerMovementController::OnLocomotionUpdate()
{
    if (!IsActiveAndEnabled() || !audioSource)
        return;
    const bool runs = Length(inputVector) > 0.2f;
    if (runs != std::exchange(isRun, runs))
        audioSource->KeepPlaying(runs ? runClip : idleClip);
}

void PlayerMovementController::OnLocomotionExit()
{
    if (audioSource)
        audioSource->Stop();
}

} // namespace Tovak
