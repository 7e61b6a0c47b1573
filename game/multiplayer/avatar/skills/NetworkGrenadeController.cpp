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
    const float fuse = grenadeTime;
    if (const auto* campaigns = Find<GrenadeController>())
        static_cast<GrenadeTraits&>(*this) = *campaigns;
    grenadeTime = fuse;
    audioSource = Find<AudioSource>();
    for (const auto& source : {audioSource, explosionSound})
        if (source)
            source->output = ServiceProvider::GetService<IAudioService>().SfxMixerGroup();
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
    direction = way;
    startPosition = startPoint;
    fireTick = Tick();
    range = externalRange != 0 ? externalRange : Draw(rangeRange);
    timer = TickTimer::In(grenadeTime != 0 ? grenadeTime : Draw(timeRange), Tick());
    state = GrenadeState::FLY;
    GetTransform().SetRotation(LookRotation(Vec3(direction.Get())) * FromEuler({0, 90, 0}));
}

float NetworkGrenadeController::Draw(Vec2 bounds)
{
    return bounds.x + (bounds.y - bounds.x) * Clamp01(rng->Unit());
}

// Reckoning

void NetworkGrenadeController::OnTick()
{
    if (!GetNetworkObject().IsSimulated() || state == GrenadeState::NONE)
        return;
    if (state != GrenadeState::EXPLODE && timer.Get().HasExpired(Tick())) {
        indicatorIsActive = false;
        state = GrenadeState::EXPLODE;
    }
    if (state != GrenadeState::EXPLODE)
        return Fly();
    if (!std::exchange(isExploding, true)) {
        explosionTimer =
            TickTimer::In(onExplosionFeedbacks ? onExplosionFeedbacks->TotalDuration() : 0, Tick());
        Explode();
    } else if (HasStateAuthority() && explosionTimer.HasExpired(Tick()))
        GetRunner().Despawn(&GetNetworkObject());
}

void NetworkGrenadeController::Fly()
{
    const float seconds = static_cast<float>(Tick() - fireTick) * SecondsPerTick;
    const float flight = Duration(range, maxFlySpeed);
    if (seconds > flight)
        return Bounce(seconds - flight);
    netT1 = seconds / flight;
    MoveOnGround(Normalized(Vec3(direction.Get())) * maxFlySpeed * seconds,
                 FlightHeight(seconds / flight, Vec3(startPosition.Get()).y, Raised));
}

void NetworkGrenadeController::Bounce(float seconds)
{
    const Vec3 thrown = direction.Get(), landing = Normalized(thrown) * range.Get();
    if (state == GrenadeState::FLY) {
        state = GrenadeState::BOUNCE;
        indicatorIsActive = showIndicator;
        MoveOnGround(landing, FlightHeight(1, Vec3(startPosition.Get()).y, Raised));
    }
    const float roll = Duration(maxRollDistance, maxRollSpeed);
    if (seconds > roll)
        return; // it lies still
    netT2 = seconds / roll;
    MoveOnGround(landing + thrown * maxRollSpeed * seconds, bounceCurve(seconds / roll));
}

void NetworkGrenadeController::MoveOnGround(Vec3 way, float height)
{
    const Vec3 start = startPosition.Get();
    GetTransform().SetPosition({start.x + way.x, height, start.z + way.z});
}

// Only the server's blast counts, and it may have been thrown by somebody who has left.
void NetworkGrenadeController::Explode()
{
    if (!HasStateAuthority() || !owner || !OnAttackHit)
        return;
    const Vec3 place = GetTransform().Position();
    ProjectileUtility::OverlapSphere(GetRunner(), owner->Find<NetworkObject>()->InputAuthority(), place,
                                     explosionRange, collideLayerMask, hitsBuffer);
    for (size_t i = 0; i < hitsBuffer.size(); ++i)
        if (auto* target = hitsBuffer[i].object->Find<IAttackable>())
            OnAttackHit(*target, target->transform().Position() - place, 1);
}

// Showing

void NetworkGrenadeController::OnRender()
{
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
