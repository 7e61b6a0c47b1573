#include "game/combat/projectiles/GrenadeController.h"

#include "engine/audio/AudioSource.h"
#include "engine/content/Fields.h"
#include "engine/math/Flat.h"
#include "engine/scene/World.h"
#include "game/combat/projectiles/Blast.h"
#include "game/combat/weapons/PlayWhenAsked.h"
#include "game/core/ServiceProvider.h"
#include "game/core/audio/IAudioService.h"

namespace Tovak {

namespace {

const Engine::RegisterComponent<GrenadeController> registration("GrenadeController");

// One that has nowhere to go has arrived.
float Progress(float whole, float left)
{
    return whole > 0 ? (whole - left) / whole : 1;
}

bool StaysAboveZero(const Engine::Curve& curve)
{
    for (int i = 0; i < 20; ++i)
        if (curve(static_cast<float>(i) / 20) <= 0)
            return false;
    return true;
}

} // namespace

const std::shared_ptr<Engine::Template> GrenadeController::noMuzzle;

void GrenadeController::OnCreated()
{
    PlayWhenAsked(Object());
    audioSource = Find<Engine::AudioSource>();
    for (const auto& source : {audioSource, explosionSound})
        if (source)
            source->output = Service<IAudioService>().SfxMixerGroup();
}

void GrenadeController::Init(std::function<void(ISpawnable&)> Release)
{
    ReleaseToPool = std::move(Release);
}

void GrenadeController::OnRequested()
{
    Object().SetActive(true);
}

void GrenadeController::OnRelease()
{
    Object().SetActive(false);
}

void GrenadeController::Clear()
{
    if (explosionIndicator)
        explosionIndicator->Destroy();
    Object().Destroy();
}

void GrenadeController::Setup(WeaponSubType subType, float range, Engine::SceneObject& thrower,
                              Engine::LayerMask mask)
{
    originalScale = GetTransform().LocalScale();
    owner = thrower;
    weaponSubType = subType;
    collideLayerMask = mask;
    externalRange = range;
    for (const auto& particles : flyParticles)
        particles->Stop();
    explosionIndicator = MakeIndicator();
}

void GrenadeController::Fire(Engine::Vec3 direction, Engine::Vec3, float, WeaponController::OnHit onAttackHit)
{
    OnAttackHit = std::move(onAttackHit);
    Object().SetParent(nullptr);
    GetTransform().SetLocalScale(originalScale);
    GetTransform().LookAt(GetTransform().Position() + direction);
    GetTransform().Rotate({0, 90, 0});
    ShowFlying(audioSource.Get());
    Engine::Random& random = GetWorld().GetRandom();
    const float distance = externalRange != 0 ? externalRange : random.Float(rangeRange.x, rangeRange.y);
    time = grenadeTime != 0 ? grenadeTime : random.Float(timeRange.x, timeRange.y);
    StartRoutine(Fly(Engine::Normalized(direction), distance));
}

Engine::Routine GrenadeController::Fly(Engine::Vec3 direction, float distance)
{
    Engine::Transform& self = GetTransform();
    const Engine::Time& clock = GetWorld().GetTime();
    Engine::Random& random = GetWorld().GetRandom();
    const float startY = self.Position().y;
    const Engine::Vec3 spin(random.Float(flyRotationMin.x, flyRotationMax.x),
                            random.Float(flyRotationMin.y, flyRotationMax.y),
                            random.Float(flyRotationMin.z, flyRotationMax.z));
    Engine::Vec3 target = self.Position() + direction * distance;
    const float wholeFlight = Engine::Distance(self.Position(), target);
    float left = wholeFlight;
    while (left > 0) {
        const float progress = Progress(wholeFlight, left);
        if (representationTransform)
            representationTransform->Rotate(spin * clock.Delta());
        target.y = FlightHeight(progress, startY, 1);
        const float speed = flyHorizontalMovementCurve(progress) * maxFlySpeed;
        self.SetPosition(Engine::MoveTowards(self.Position(), target, speed * clock.Delta()));
        left = Engine::FlatDistance(self.Position(), target);
        co_await Engine::NextFrame();
    }
    if (audioSource)
        audioSource->Stop();

    if (hasTimer) {
        if (explosionIndicator) {
            explosionIndicator->SetPosition(self.Position() + Engine::Vec3(0, explosionIndicatorYOffset, 0));
            explosionIndicator->SetActive(true);
        }
        target = self.Position() + direction * maxRollDistance;
        const float wholeRoll = Engine::Distance(self.Position(), target);
        left = wholeRoll;
        for (float timer = 0; timer < time;) {
            timer += clock.Delta();
            const float progress = Progress(wholeRoll, left);
            target.y = bounceCurve(progress);
            const float speed = rollMovementCurve(progress) * maxRollSpeed;
            self.SetPosition(Engine::MoveTowards(self.Position(), target, speed * clock.Delta()));
            left = Engine::FlatDistance(self.Position(), target);
            if (explosionIndicator)
                explosionIndicator->SetPosition(
                    {self.Position().x, explosionIndicatorYOffset, self.Position().z});
            co_await Engine::NextFrame();
        }
        if (explosionIndicator)
            explosionIndicator->SetActive(false);
    }
    Explode();
}

void GrenadeController::Explode()
{
    StartRoutine(ExplosionEffects());
    HitAllAround(Object(), explosionRange, collideLayerMask, OnAttackHit, false);
}

Engine::Routine GrenadeController::ExplosionEffects()
{
    const float duration = ShowExplosion(GetTransform());
    co_await Engine::Seconds(duration);
    if (ReleaseToPool)
        ReleaseToPool(*this);
    else
        Clear();
}

void GrenadeController::Describe(Engine::Fields& f)
{
    GrenadeTraits::Describe(f);
    f("flyHorizontalMovementCurve", flyHorizontalMovementCurve)("rollMovementCurve", rollMovementCurve);
    f("hasTimer", hasTimer);
    f.Check(StaysAboveZero(flyHorizontalMovementCurve), "flyHorizontalMovementCurve",
            "above 0 until the end, or it never lands");
}

} // namespace Tovak
