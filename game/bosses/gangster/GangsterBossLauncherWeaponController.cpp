/*
 * Fires salvos of rockets at ground points that are marked beforehand. CacheDirections chooses the
 * points and shows a sign over each; OnAttackHit then starts a routine that takes rockets from a
 * pool and sends one to each point, together with its sign. The normal and the heavy salvo each
 * join a list of points kept by the base class to a list of signs with the same indices. Until
 * OnAttackHit the launcher answers for the signs shown, afterwards each rocket hides its own when
 * it explodes.
 */
#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/math/Flat.h"
#include "engine/scene/World.h"
#include "game/bosses/common/GroundSpots.h"
#include "game/bosses/gangster/GangsterRocketController.h"
#include "game/combat/IAttackable.h"
#include "game/combat/ICombatService.h"
#include "game/combat/aim/RocketTargetIndicator.h"
#include "game/combat/weapons/PlayWhenAsked.h"
#include "game/combat/weapons/WeaponControllerRanged.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ServiceProvider.h"
#include "game/core/events/CombatEvents.h"
#include "game/core/pools/Pool.h"
#include "game/items/data/WeaponData.h"
#include "game/items/owned/Weapon.h"

using namespace Engine;

namespace Tovak {

namespace {

// Rains rockets on marked points around its target. What other weapons keep as directions are points here,
// and the weapon's spread is a distance in metres.
class GangsterBossLauncherWeaponController : public WeaponControllerRanged,
                                             public ISubscriber<OnDazuDeathEventArgs>
{
public:
    void Init(int weaponIndex, SceneObject& newOwner, SceneObject* newBarrelTransform,
              std::shared_ptr<Weapon> newWeapon, std::function<float()> newGetRNGNext) override
    {
        // newWeapon is moved away here, so further down the data is read through the weapon
        // member.
        WeaponControllerRanged::Init(weaponIndex, newOwner, newBarrelTransform, std::move(newWeapon),
                                     std::move(newGetRNGNext));
        targetsLayerMask = Service<ICombatService>().GetBulletCollisionsMask(true);
        // The first function makes a rocket, the second hangs one back under the launcher, which
        // undoes the detaching in the rocket's Fire.
        rocketsPool = std::make_unique<Pool<GangsterRocketController>>(
            [this]() -> GangsterRocketController& {
                auto& rocket =
                    *rocketPrefab->Instantiate(&Object(), PlayWhenAsked).Find<GangsterRocketController>();
                // Set once when the rocket is made and not for each shot, so the mask must be
                // known before the pool makes its first one.
                rocket.SetTargets(targetsLayerMask);
                return rocket;
            },
            [this](GangsterRocketController& rocket) { rocket.Object().SetParent(&Object()); });
        const WeaponData& data = *weapon->WeaponData;
        // The salvo points to the base's own list instead of copying it, so what
        // CalculatePositions writes is seen by both. The list must have its final size before
        // MakeIndicators runs below, as that makes one sign for each point.
        normal = {&currentDirections,
                  data.spreadAngle,
                  normalAttackRocketImpactRange,
                  data.delayBetweenProjectiles,
                  {}};
        heavy = {&heavyCurrentDirections,
                 data.heavyAttackSpreadAngle,
                 heavyAttackRocketImpactRange,
                 data.heavyAttackDelayBetweenProjectiles,
                 {}};
        for (Salvo* salvo : {&normal, &heavy})
            MakeIndicators(*salvo);
        // An owner that can't be attacked has no death to wait for, so nothing is added then.
        if (auto* attackable = newOwner.Find<IAttackable>())
            attackable->OnDeath().Add(this, &GangsterBossLauncherWeaponController::CallOff);
        Service<IEventAggregator>().Subscribe<OnDazuDeathEventArgs>(this);
    }

    // There is nobody left to warn.
    void Handler(const void*, const OnDazuDeathEventArgs&) override
    {
        // Just the signs go. Rockets in the air and a salvo under way carry on.
        HideSigns(normal);
        HideSigns(heavy);
    }

    void CacheDirections(Vec3 target, bool isHeavy) override
    {
        const Salvo& salvo = isHeavy ? heavy : normal;
        // Remembered so that CallOff knows which signs to take away if the owner dies before he
        // shoots.
        announced = &salvo;
        CalculatePositions(target, salvo);
        for (size_t i = 0; i < salvo.points->size(); ++i) {
            SceneObject& sign = salvo.indicators[i]->Object();
            sign.SetPosition((*salvo.points)[i] + Up * targetIndicatorYOffset);
            sign.SetActive(true);
        }
    }

    void OnAttackHit(OnHit OnAttackHit, bool isHeavy, SceneObject*) override
    {
        // From here on the signs belong to the rockets. If this stayed set, the owner's death
        // would hide the marks of rockets that still come down.
        announced = nullptr;
        StartRoutine(FireRockets(isHeavy ? &heavy : &normal, std::move(OnAttackHit)));
    }

    void OnDestroyed() override
    {
        // The signs were made without a parent, so they don't go with the launcher and must be
        // destroyed by hand. Some may be gone already, hence the test.
        for (const Salvo* salvo : {&normal, &heavy})
            for (const auto& indicator : salvo->indicators)
                if (indicator)
                    indicator->Object().Destroy();
        // There is no pool if Init hasn't run.
        if (rocketsPool)
            rocketsPool->Clear();
        WeaponControllerRanged::OnDestroyed();
    }

    void Describe(Fields& f) override
    {
        WeaponControllerRanged::Describe(f);
        f("rocketPrefab", rocketPrefab)("barrelEndTransform", barrelEndTransform);
        f("totalPositionsChecksPerProjectile", totalPositionsChecksPerProjectile);
        f("minFireDistance", minFireDistance)("targetIndicatorPrefab", targetIndicatorPrefab);
        f("targetIndicatorYOffset", targetIndicatorYOffset);
        f("normalAttackRocketImpactRange", normalAttackRocketImpactRange);
        f("heavyAttackRocketImpactRange", heavyAttackRocketImpactRange);
        f.Check(rocketPrefab != nullptr, "rocketPrefab", "what it launches");
        f.Check(targetIndicatorPrefab != nullptr, "targetIndicatorPrefab", "a warning");
    }

protected:
    // Normal and heavy attacks share one kind of rocket, so the flag is ignored.
    const std::shared_ptr<Template>& Projectile(bool) const override { return rocketPrefab; }

private:
    struct Salvo
    {
        std::vector<Vec3>* points = nullptr; // where its rockets come down
        float spread = 0, impactRange = 0;   // metres
        float delay = 0;                     // seconds between two rockets
        // Number i marks points[i], so the two lists must keep the same length and order.
        std::vector<Ref<RocketTargetIndicator>> indicators;
    };

    // Nothing comes down any more where he only meant to shoot.
    void CallOff()
    {
        // Emptied in the same step, so a second call does nothing, and neither does one after the
        // shooting has begun.
        if (const Salvo* salvo = std::exchange(announced, nullptr))
            HideSigns(*salvo);
    }

    static void HideSigns(const Salvo& salvo)
    {
        for (const auto& indicator : salvo.indicators)
            indicator->Object().SetActive(false);
    }

    void MakeIndicators(Salvo& salvo)
    {
        // Without a parent a sign stays on its spot while the truck drives on. Each is made
        // inactive and waits for CacheDirections.
        for (size_t i = 0; i < salvo.points->size(); ++i)
            salvo.indicators.emplace_back(
                targetIndicatorPrefab->Instantiate(nullptr, [](SceneObject& made) { made.SetActive(false); })
                    .Find<RocketTargetIndicator>());
    }

    void CalculatePositions(Vec3 mainPoint, const Salvo& salvo)
    {
        std::vector<Vec3>& points = *salvo.points;
        if (points.empty())
            return;
        const Vec3 launcher = GetTransform().Position();
        const Vec3 way(mainPoint.x - launcher.x, 0, mainPoint.z - launcher.z);
        // Too near a target is pushed out along the same line. With a minimum of 5, a target 3 m
        // east of the launcher gives a point 5 m east, at the target's own height; one 7 m away is
        // kept.
        if (Length(way) < minFireDistance) {
            const Vec3 pushed = launcher + Normalized(way) * minFireDistance;
            mainPoint = {pushed.x, mainPoint.y, pushed.z};
        }
        points[0] = mainPoint;
        // Takes mainPoint by value, so it has to be made after the push above. The draw is
        // flattened: with a spread of 4, (0.5, 0.7, -0.25) moves the point by 2 in x and -1 in z.
        const auto draw = [this, mainPoint, &salvo] {
            const Vec3 drawn = GetWorld().GetRandom().InSphere() * salvo.spread;
            return Vec3(mainPoint.x + drawn.x, 0, mainPoint.z + drawn.z);
        };
        // The first point is the target itself and skips these tests. A later one is compared with
        // those before it alone, since the places from i on still hold the salvo before. The
        // default of 10 checks comes to 11 tries in all.
        for (size_t i = 1; i < points.size(); ++i)
            points[i] = GroundSpots::Draw(totalPositionsChecksPerProjectile + 1, draw, [&](Vec3 spot) {
                return FlatDistance(spot, launcher) >= minFireDistance &&
                       !GroundSpots::IsCrowded(spot, std::span(points).first(i), salvo.impactRange) &&
                       GroundSpots::IsInMap(spot);
            });
    }

    Routine FireRockets(const Salvo* salvo, OnHit OnAttackHit)
    {
        for (size_t i = 0; i < salvo->points->size(); ++i) {
            // The first rocket leaves at once. Four rockets with a delay of 0.3 s take 0.9 s, and
            // with a delay of 0 they all leave in the same frame.
            if (i > 0 && salvo->delay > 0)
                co_await Seconds(salvo->delay);
            // Read anew for each rocket, because the truck may be moving during the salvo. The
            // callback is copied for the same reason of repetition: every rocket needs its own.
            const Vec3 start = barrelEndTransform->Position(), end = (*salvo->points)[i];
            rocketsPool->RequestObj(start).Fire(end, start, salvo->impactRange, OnAttackHit,
                                                salvo->indicators[i].Get());
            PlayEffects(static_cast<int>(i), end);
        }
    }

    std::shared_ptr<Template> rocketPrefab;
    Ref<SceneObject> barrelEndTransform;
    int totalPositionsChecksPerProjectile = 10;
    LayerMask targetsLayerMask = 0;
    float minFireDistance = 5;
    std::shared_ptr<Template> targetIndicatorPrefab;
    float targetIndicatorYOffset = 0.2f;
    float normalAttackRocketImpactRange = 2.5f, heavyAttackRocketImpactRange = 2.5f;

    std::unique_ptr<Pool<GangsterRocketController>> rocketsPool;
    Salvo normal, heavy;
    const Salvo* announced = nullptr; // until its first rocket flies
};

const RegisterComponent<GangsterBossLauncherWeaponController>
    registration("GangsterBossLauncherWeaponController");

} // namespace

} // namespace Tovak
