/*
 * Lets a bullet end in a blast instead of a single hit. OnTick and OnMet both lead to Explode,
 * which strikes what is around and then plays the effects of the base class. Its call to EndFlight
 * sets hitTarget, so that the end of the range and a collider don't both set off a blast.
 */
#include "engine/content/Fields.h"
#include "engine/log/Log.h"
#include "game/combat/IAttackable.h"
#include "game/combat/projectiles/Blast.h"
#include "game/multiplayer/avatar/skills/NetworkBulletController.h"

using namespace Engine;

namespace Tovak {

namespace {

// Explodes where it strikes, or where its range ends.
class NetworkRocketController : public NetworkBulletController
{
public:
    void OnTick() override
    {
        if (hitTarget)
            return;
        if (HasStateAuthority() ? !Move() : !Reckon())
            Explode();
    }
    void Describe(Fields& f) override { DescribeMask(f, "layerMask", layerMask); }

protected:
    void OnMet(Collider&) override
    {
        Log::Info("EXPLODE! ");
        StopAllRoutines();
        Explode();
    }

private:
    bool Reckon() // the others only know how far it must have come
    {
        distance += flight.speed * SecondsPerTick;
        // newRange is still 0 on a peer where Fire has not run; without this test the rocket would
        // explode there on its first tick.
        return newRange <= 0 || distance <= newRange * extendedRangeMultiplier;
    }
    void Explode()
    {
        EndFlight();
        const auto hit = [this](IAttackable& target, std::optional<Vec3> direction, float multiplier) {
            Log::Info("In a rocket's blast: " + target.transform().Name());
            // OnHitTarget is empty where Fire has not run, so a blast there harms nobody.
            if (OnHitTarget && !target.IsDead())
                OnHitTarget(target, direction, multiplier);
        };
        HitAllAround(Object(), flight.explosionRange, layerMask, hit, true);
        StartRoutine(OnHitRoutine());
    }

    LayerMask layerMask = DefaultLayers; // what its blast reaches
};

const RegisterComponent<NetworkRocketController> registration("NetworkRocketController");

} // namespace

} // namespace Tovak
