/*
 * Reckons the place of a thrown grenade anew each tick from the values that Fire has written, and
 * takes it from flight through roll to explosion. Setup has to come before Fire, which takes its
 * range from it. OnTick first moves the grenade on each peer, then, only where it is simulated,
 * checks the fuse and calls Explode once. OnRender reads the networked state and shows spin, mark
 * and explosion from it, so copies that reckon no fuse show them too. The fuse runs from the throw
 * and can cut the flight or the roll short.
 */
#include "game/multiplayer/avatar/skills/NetworkGrenadeController.h"

#include "engine/audio/AudioSource.h"
#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/log/Log.h"
#include "engine/net/Runner.h"
#include "engine/scene/World.h"
#include "game/combat/IAttackable.h"
#include "game/combat/projectiles/GrenadeController.h"
#include "game/core/ServiceProvider.h"
#include "game/core/audio/IAudioService.h"
#include "game/multiplayer/avatar/weapons/ProjectileUtility.h"

#include <algorithm>

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<NetworkGrenadeController> registration("NetworkGrenadeController");

constexpr float Raised = 0.5f; // metres: from here on the arc grows with the height of the hand

// Seconds that a way takes; none without a way or a speed.
float Duration(float way, float speed)
{
    return way > 0 && speed > 0 ? way / speed : 0;
}

} // namespace

const std::shared_ptr<Template> NetworkGrenadeController::noMuzzle;

void NetworkGrenadeController::Describe(Fields& f)
{
    f("grenadeTime", grenadeTime); // from the throw on, other than the campaign's
}

void NetworkGrenadeController::OnCreated()
{
    // Copying the campaign's traits overwrites grenadeTime too, so the template's own value is
    // kept aside and put back.
    const float fuse = grenadeTime;
    if (const auto* campaigns = Find<GrenadeController>())
        static_cast<GrenadeTraits&>(*this) = *campaigns;
    grenadeTime = fuse;
    audioSource = Find<AudioSource>();
    for (const auto& source : {audioSource, explosionSound})
        if (source)
            source->output = Service<IAudioService>().SfxMixerGroup();
    if (audioSource)
        audioSource->loop = true;
}

void NetworkGrenadeController::OnSpawned()
{
    Random seeded(static_cast<uint64_t>(Tick()));
    rng = seeded;
    explosionIndicator = MakeIndicator();
    Random& random = GetWorld().GetRandom(); // only seen: it may differ
    spin = {random.Float(flyRotationMin.x, flyRotationMax.x),
            random.Float(flyRotationMin.y, flyRotationMax.y),
            random.Float(flyRotationMin.z, flyRotationMax.z)};
    ShowFlying(audioSource.Get());
}

void NetworkGrenadeController::Setup(WeaponSubType subType, float weaponRange, SceneObject& thrower,
                                     LayerMask mask)
{
    collideLayerMask = mask;
    owner = thrower;
    weaponSubType = subType;
    externalRange = weaponRange;
    hitsBuffer.reserve(30);
    if (thrower.Find<NetworkObject>()->HasInputAuthority())
        GetNetworkObject().Predict();
}

void NetworkGrenadeController::Fire(Vec3 way, Vec3 startPoint, float, WeaponController::OnHit hit)
{
    OnAttackHit = std::move(hit);
    direction = Vec3(way.x, 0, way.z);
    startPosition = startPoint;
    fireTick = Tick();
    // A range or time of 0 means that it is drawn. Range comes before time: swapped, the same seed
    // would give other values.
    range = externalRange != 0 ? externalRange : Draw(rangeRange);
    timer = TickTimer::In(grenadeTime != 0 ? grenadeTime : Draw(timeRange), Tick());
    state = GrenadeState::FLY;
}

float NetworkGrenadeController::Draw(Vec2 bounds)
{
    // Bounds of 2 and 6 with a drawn 0.25 give 3.
    return bounds.x + (bounds.y - bounds.x) * Clamp01(rng->Unit());
}

// Reckoning

void NetworkGrenadeController::OnTick()
{
    // Moved before the fuse is looked at, so that the blast starts from this tick's place.
    if (state != GrenadeState::EXPLODE)
        Move();
    if (!GetNetworkObject().IsSimulated() || state == GrenadeState::NONE)
        return;
    if (state != GrenadeState::EXPLODE && timer.Get().HasExpired(Tick())) {
        indicatorIsActive = false;
        state = GrenadeState::EXPLODE;
    }
    if (state != GrenadeState::EXPLODE)
        return;
    // isExploding is a plain field that nothing here resets, so Explode runs once even if a tick
    // is reckoned again. The server despawns the grenade at a later tick, after the feedbacks have
    // had their time.
    if (!std::exchange(isExploding, true)) {
        explosionTimer =
            TickTimer::In(onExplosionFeedbacks ? onExplosionFeedbacks->TotalDuration() : 0, Tick());
        Explode();
    } else if (HasStateAuthority() && explosionTimer.HasExpired(Tick()))
        GetRunner().Despawn(&GetNetworkObject());
}

void NetworkGrenadeController::Move()
{
    // A tick before the throw counts as 0 seconds, which keeps the grenade at its start.
    const float seconds = std::max(0.0f, static_cast<float>(int64_t{Tick()} - fireTick)) * SecondsPerTick;
    const float flight = Duration(range.Get(), maxFlySpeed), roll = Duration(maxRollDistance, maxRollSpeed);
    const float startHeight = Vec3(startPosition.Get()).y;
    if (seconds < flight)
        return PutAt(maxFlySpeed * seconds, FlightHeight(seconds / flight, startHeight, Raised));
    // With a range of 10 at speed 20, and a roll of 3 at speed 2, the flight takes 0.5 and the
    // roll 1.5 seconds. One second after the throw it has rolled for 0.5 and is 11 along its way;
    // from 2 seconds on it stays at 13.
    const float rolled = std::min(seconds - flight, roll);
    PutAt(range.Get() + maxRollSpeed * rolled,
          roll > 0 ? bounceCurve(rolled / roll) : FlightHeight(1, startHeight, Raised));
    // Copies that are not simulated only move; state and mark reach them as networked values.
    if (!GetNetworkObject().IsSimulated())
        return;
    if (state == GrenadeState::FLY) {
        state = GrenadeState::BOUNCE;
        indicatorIsActive = showIndicator;
        netT1 = 1.0f;
    }
    if (rolled >= roll)
        netT2 = 1.0f;
}

void NetworkGrenadeController::PutAt(float way, float height)
{
    const Vec3 place = Vec3(startPosition.Get()) + Vec3(direction.Get()) * way;
    GetTransform().SetPosition({place.x, height, place.z});
}

// Only the server's blast counts, and it may have been thrown by somebody who has left.
void NetworkGrenadeController::Explode()
{
    if (!HasStateAuthority() || !owner || !OnAttackHit)
        return;
    const Vec3 place = GetTransform().Position();
    const PlayerRef thrower = owner->Find<NetworkObject>()->InputAuthority();
    ProjectileUtility::OverlapSphere(GetRunner(), thrower, place, explosionRange, collideLayerMask,
                                     hitsBuffer);
    // An object without IAttackable is passed over, and the direction given for a target points
    // from the blast to it.
    for (size_t i = 0; i < hitsBuffer.size(); ++i)
        if (auto* target = hitsBuffer[i].object->Find<IAttackable>())
            OnAttackHit(*target, Past::PlaceOf(GetRunner(), thrower, target->transform()) - place, 1);
}

// Showing

void NetworkGrenadeController::OnRender()
{
    GetTransform().SetRotation(LookRotation(Vec3(direction.Get())) * FromEuler({0, 90, 0}));
    // isExploding would not do here, as it stays false on peers where the grenade is not
    // simulated.
    if (state == GrenadeState::EXPLODE && !std::exchange(isShownExploding, true)) {
        if (audioSource)
            audioSource->Stop();
        ShowExplosion(GetTransform());
    }
    if (state == GrenadeState::FLY && representationTransform)
        representationTransform->Rotate(spin * GetWorld().GetTime().Delta());
    if (!explosionIndicator)
        return;
    explosionIndicator->SetActive(indicatorIsActive);
    const Vec3 place = GetTransform().Position(); // the mark stays on the ground while the grenade bounces
    explosionIndicator->SetPosition({place.x, explosionIndicatorYOffset, place.z});
}

void NetworkGrenadeController::OnPredictionFailed()
{
    Log::Info("Spawing failed!");
}

void NetworkGrenadeController::OnDespawned()
{
    if (explosionIndicator)
        explosionIndicator->Destroy();
}

} // namespace Tovak
