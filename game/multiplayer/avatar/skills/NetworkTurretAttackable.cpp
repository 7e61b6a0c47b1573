#include "engine/net/NetworkObject.h"
#include "game/multiplayer/avatar/body/NetworkPlayerAttackable.h"

using namespace Engine;

namespace Tovak {

namespace {

// A turret takes so many hits, however hard they are.
class NetworkTurretAttackable : public NetworkPlayerAttackable
{
public:
    void TakeDamage(int, Vec3 direction, WeaponSubType weaponType, uint8_t attackers, int, bool) override
    {
        if (!HasStateAuthority() || !isActive || isDead || attackers == team)
            return;
        const HitData hit(1, {}, direction, weaponType);
        hitDataBuffer.Set(hitsCount++, hit);
        hitPoints -= 1;
        isDead = hitPoints <= 0;
        ProcessHitData(hit);
    }

protected:
    void ProcessHitData(const HitData& hit) override
    {
        if (hit.IsByHand())
            Play(onMeleeHitFeedbacks);
        if (hitPoints > 0) {
            deathIsTold = false;
            Play(onTakeDamageFeedbacks);
            InvokeOnHit(hit.GetDirection(), false);
        } else if (!std::exchange(deathIsTold, true)) // its end is seen as one of its controller's states
            InvokeOnDeath(hit.GetDirection());
    }

private:
    bool deathIsTold = false;
};

const RegisterComponent<NetworkTurretAttackable> registration("NetworkTurretAttackable");

} // namespace

} // namespace Tovak
