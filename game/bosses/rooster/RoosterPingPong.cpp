// The run from wall to wall, along a way that is shown before.

#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/log/Log.h"
#include "engine/math/Flat.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/World.h"
#include "engine/visual/Particles.h"
#include "game/bosses/common/VictimOf.h"
#include "game/bosses/rooster/RoosterBossAttackController.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/campaign/maps/MapRoot.h"
#include "game/campaign/maps/SubMapInfo.h"
#include "game/campaign/units/PhysicsEventsPublisher.h"
#include "game/combat/aim/MultiLineThreatArea.h"
#include "game/core/ServiceProvider.h"

using namespace Engine;

namespace Tovak {

namespace {

constexpr float AnyDistance = 10000;

// The length varies and can be zero when the draw has no level part, which is why FirstDirection
// checks for it.
Vec3 LevelDraw()
{
    return Flat(World::Get().GetRandom().InSphere());
}

// Needs a normal of length 1. For direction (1, 0, -1) and normal (0, 0, 1) the dot product is -1,
// and the result is (1, 0, 1).
Vec3 Mirrored(Vec3 direction, Vec3 normal)
{
    return direction - 2 * glm::dot(direction, normal) * normal;
}

} // namespace

// The target plays no part, since the first direction is drawn at random. The whole path is fixed
// and shown before he moves, and nothing the player does changes it afterwards.
Routine RoosterBossAttackController::AttackDash(Ref<IAttackable>)
{
    StopTurning();
    StopFacing();
    animator->SetTrigger("PingPong");
    co_await Seconds(raisingFromGroundTime);
    StartRun();
    co_await NextFrame();

    Transform& self = GetTransform();
    // The size of pingPongPoints sets the length of the run: five points make four legs.
    GetPingPongPoints(self.Position(), self.Position().y, pingPongPoints);
    pingPongTargetIndicator->Enable(pingPongPoints);
    pingPongRadiusIndicator->SetActive(true);
    pingPongVFX->Restart();
    // Kept outside the loop over the legs, so he carries his speed through the turns instead of
    // starting anew at each wall.
    float step = 0;
    for (size_t i = 1; i < pingPongPoints.size(); ++i) {
        const Vec3 goal = pingPongPoints[i];
        const Vec3 way = goal - self.Position(); // he stops a little short of each wall
        const Vec3 direction = Normalized(Vec3(way.x, 0, way.z));
        StopTurning();
        lookAtRoutine = StartRoutine(TurnTo(roosterTransform, direction, pingPongTurnSpeed));
        co_await NextMovingFrame();
        // A leg ends when he is near enough or when the step reports arrival. On arrival the wait
        // is skipped, as the next leg begins with a wait of its own.
        for (bool hasArrived = false; !hasArrived && Distance(self.Position(), goal) >= 0.316f;) {
            const float seconds = GetWorld().GetTime().Delta();
            // The step is in metres per frame. At a steady 60 frames a second it grows by 0.5/60,
            // about 0.008, up to 16/60, about 0.267, so top speed takes 32 frames. The limit
            // follows the frame time, so a shorter frame also cuts the step.
            step = std::clamp(step + seconds * pingPongAcceleration, 0.0f, pingPongMaxSpeed * seconds);
            self.SetPosition(GetNextStepMovePosition(direction * step, self.Position(), goal, hasArrived));
            if (!hasArrived)
                co_await NextMovingFrame();
        }
        PlayAttackAudio(pingPongHitWallAudioClip, false);
        if (pingPongDisableTraversedPaths)
            pingPongTargetIndicator->RemoveLastPosition();
        StopTurning();
    }
    StartCoolDowns({AttackType::DASH});
    EndRun();
    co_await Seconds(pingPongRecoveryTime);
    CompleteAttack();
}

void RoosterBossAttackController::StartRun()
{
    // Removing first keeps a repeated start from subscribing twice, which would deal the damage
    // twice for one contact.
    physicsEventPublisher->OnTriggerEnterEvent.RemoveAllOf(this);
    physicsEventPublisher->OnTriggerEnterEvent.Add(this, &RoosterBossAttackController::OnRoosterTriggerEnter);
    pingPongCollider->SetEnabled(true);
}

void RoosterBossAttackController::EndRun()
{
    animator->SetTrigger("ExitPingPong");
    physicsEventPublisher->OnTriggerEnterEvent.RemoveAllOf(this);
    pingPongCollider->SetEnabled(false);
    pingPongTargetIndicator->Disable();
    pingPongRadiusIndicator->SetActive(false);
    pingPongVFX->Stop();
}

Vec3 RoosterBossAttackController::FirstDirection() const
{
    // Ten draws at most; after that his own forward direction serves, so the path always gets a
    // start.
    for (int tries = 0; tries < 10; ++tries)
        if (const Vec3 direction = LevelDraw(); direction != Vec3(0))
            return direction;
    Log::Info("Failed to get non zero direction");
    return GetTransform().Forward();
}

// Each point is found by a ray from the one before it, so the order matters. A hit sends the next
// leg off at a drawn angle; a miss leads to new random directions, and after those to a point set
// around the middle of the map.
void RoosterBossAttackController::GetPingPongPoints(Vec3 startPosition, float yPosition,
                                                    std::vector<Vec3>& points)
{
    Random& random = GetWorld().GetRandom();
    SubMapInfo& ground = *Service<IMapsManagerService>().GetCurrentMapRoot().SubMapInfo();
    points[0] = startPosition;
    Vec3 direction = FirstDirection();
    for (size_t i = 1; i < points.size(); ++i) {
        const Vec3 from = points[i - 1];
        if (const RayHit wall = Physics::Raycast(from, direction, AnyDistance, pingPongStopLayers)) {
            points[i] = ground.KeepWithinBounds(direction, wall.point);
            // Every point found here takes the starting height, which keeps the run level.
            points[i].y = yPosition;
            const float angle = random.Float(pingPongMinDeflectionAngle, pingPongMaxDeflectionAngle);
            // The angle counts from the wall but the turn from its normal, hence 90 minus it: 40
            // turns the normal by 50 degrees, 140 by -50.
            direction = FromEuler({0, 90 - angle, 0}) * ground.GetBoundsNormal(wall.point);
            continue;
        }
        RayHit wall;
        // The first hit ends the search; the count bounds it where no wall can be reached.
        for (int tries = 0; tries <= 1000 && !wall; ++tries) {
            direction = LevelDraw();
            wall = Physics::Raycast(from, direction, AnyDistance, pingPongStopLayers);
        }
        Vec3 mirror = wall.point;
        if (wall)
            points[i] = ground.KeepWithinBounds(direction, wall.point);
        else {
            Log::Info("Failed to hit wall 2!");
            const auto side = [&random] { return static_cast<float>(random.Int(0, 2)); };
            const Vec3 corner(mapRange * side(), 0, mapRange * side());
            points[i] = mirror = {mapMiddlePointModified.x + corner.x, yPosition,
                                  mapMiddlePointModified.z + corner.z};
        }
        direction = Mirrored(direction, ground.GetBoundsNormal(mirror));
    }
}

void RoosterBossAttackController::OnRoosterTriggerEnter(Collider& other)
{
    // Colliders that yield no victim pass without damage or feedback.
    IAttackable* const target = VictimOf(other);
    if (!target)
        return;
    DoSpecialDamage(*target, pingPongDamageRange);
    if (onAttackHitFeedback)
        onAttackHitFeedback->Play();
}

} // namespace Tovak
