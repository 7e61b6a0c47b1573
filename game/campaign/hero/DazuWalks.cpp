#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/Sound.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/feedback/FeedbackSteps.h"
#include "engine/log/Log.h"
#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavObstacle.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/campaign/hero/DazuController.h"
#include "game/campaign/hero/PlayerMovementController.h"
#include "game/campaign/maps/MapRoot.h"
#include "game/campaign/maps/WalkableGround.h"
#include "game/campaign/markers/Cannon.h"
#include "game/campaign/markers/CannonPoint.h"
#include "game/campaign/markers/CombatTutorialEndPoint.h"
#include "game/campaign/markers/FinishPoint.h"
#include "game/campaign/markers/StartPoint.h"
#include "game/campaign/markers/WalkToPoint.h"
#include "game/campaign/units/BaseMovementController.h"
#include "game/campaign/units/CannonFlight.h"
#include "game/combat/attack/AttackSkillManager.h"
#include "game/combat/attack/PlayerAttackController.h"
#include "game/combat/clips/AnimConstants.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ITracker.h"
#include "game/core/ServiceProvider.h"
#include "game/core/input/PlayerInputManager.h"
#include "game/items/inventory/Inventory.h"

using namespace Engine;

namespace Tovak {

namespace {

template <class Marker> ITracker<Marker>& All()
{
    return Service<ITracker<Marker>>();
}

template <class Event> void Publish(const void* sender, Event event)
{
    Service<IEventAggregator>().Invoke(sender, event);
}

} // namespace

void DazuController::Handler(const void*, const OnSubMapStart& e)
{
    leavesTrail = true;
    obstacle->SetEnabled(false);
    inputManager->Activate(false);
    active = false;
    attackController->Activate(false);
    movementController->Activate(false);
    walkRoutine.Stop();
    walkRoutine = StartRoutine(WalkToStartPoint(e.IsBossSubMap));
}

Routine DazuController::WalkToStartPoint(bool isBossSubMap)
{
    co_await NextFrame();
    AImovementController->Activate(true);
    agent->SetEnabled(true);
    if (isBossSubMap) {
        if (const StartPoint* const start = All<StartPoint>().GetRandom())
            AImovementController->GoToPoint(start->GetStartPosition(0), [this] {
                AImovementController->StopMoveRoutine();
                PlayRandomTauntAnim();
            });
        co_return;
    }
    const WalkToPoint* const place = All<WalkToPoint>().GetRandom();
    const auto ground = WalkableGround::Nearest(
        place ? place->GetWorldPosition()
              : Service<IMapsManagerService>().GetCurrentMapRoot().GetWorldPosition());
    if (ground)
        AImovementController->GoToPoint(*ground, [this] { AImovementController->StopMoveRoutine(); });
    else
        Log::Info("Cant find Start Point, Dazu");
}

void DazuController::Handler(const void*, const OnSubMapExit&)
{
    attackSkillManager->Activate(false);
    BeScripted();
    inventory->Activate(false);
    attackController->_Reset();
}

// The point is chosen here and now: a frame later the next sub-map's are among them.
void DazuController::Handler(const void*, const OnSubMapTransitionStarted&)
{
    const DazuFinishPoint* const finish = All<DazuFinishPoint>().GetRandom();
    walkRoutine.Stop();
    walkRoutine =
        StartRoutine(WalkToFinishPoint(finish ? finish->GetWorldPosition() : GetTransform().Position()));
}

// He sets out a frame later: the win that led here has not reached everybody yet.
Routine DazuController::WalkToFinishPoint(Vec3 point)
{
    co_await NextFrame();
    AImovementController->GoToPoint(
        point, [this] { OnReachedFinishPoint(); }, {}, wrapToMovePositionTime);
}

void DazuController::OnReachedFinishPoint()
{
    EndScriptedMove();
    Publish(this, OnDizOrDazuReachedFinishPointEventArgs{false});
}

void DazuController::Handler(const void*, const OnCombatTutorialAboutToFinishedEventArgs&)
{
    DisableControl();
    BeScripted();
    const CombatTutorialEndPoint* const end = All<CombatTutorialEndPoint>().GetFirst();
    if (const auto ground = end ? WalkableGround::Nearest(end->GetWorldPosition()) : std::nullopt)
        AImovementController->GoToPoint(*ground, [this] { OnReachedTutorialEnd(); });
    else
        Log::Info("Cant find Tutorial End Point, Dazu");
}

void DazuController::OnReachedTutorialEnd()
{
    EndScriptedMove();
    obstacle->SetEnabled(true);
    ResetComponents();
}

void DazuController::Handler(const void*, const OnDizAndDazuStartedMovingToCannonEventArgs&)
{
    suckInRoutine.Stop();
    suckInRoutine = StartRoutine(BeSuckedIn());
}

Routine DazuController::BeSuckedIn()
{
    animator->SetLayerWeight(AnimConstants::RANGED_RUN_LAYER_INDEX, 0);
    animator->SetLayerWeight(AnimConstants::ATTACK_RANGED_LAYER_INDEX, 0);
    const Ref<Cannon> cannon = All<Cannon>().GetFirst();
    co_await Seconds(cannon->CannonOpenDuration());
    animator->SetTrigger("SuckIn");
    if (auto* move = shrinkFeedbacks->First<PositionFeedback>())
        move->destination = cannon->SuckInTargetPoint();
    shrinkFeedbacks->Play();
    Publish(this, OnDizOrDazuSuckedInEventArgs{false});
    GetTransform().LookAt(GetTransform().Position() - Right);
}

void DazuController::Handler(const void*, const OnDizAndDazuStartedFlyingEventArgs&)
{
    flyRoutine.Stop();
    flyRoutine = StartRoutine(Fly());
}

Routine DazuController::Fly()
{
    const Ref<Cannon> cannon = All<Cannon>().GetFirst();
    const Vec3 landingPoint = All<CannonPoint>().GetFirst()->DazuLandingPoint().Position();
    co_await Seconds(cannon->CannonOpenDuration() + cannon->CannonAimDuration() +
                     cannon->CannonCloseDelayDuration());
    growFeedbacks->Play();
    animator->SetBool("Roll", true);
    audioSource->Stop();
    audioSource->SetClip(flyingClip);
    audioSource->Play();
    co_await FlyFromCannon(Object(), cannon, landingPoint);
    animator->SetBool("Roll", false);
    animator->SetTrigger("Landing");
    audioSource->Stop();
    if (landingFeedbacks)
        landingFeedbacks->Play();
    Publish(this, OnDizOrDazuLandedEventArgs{false});
}

} // namespace Tovak
