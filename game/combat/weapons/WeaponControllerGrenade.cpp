/*
 * Fires along its owner's forward at the moment of the hit, so the directions that the base class
 * caches play no part. Setup is the base class's; this one supplies the two templates and its own
 * match provider.
 */
#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "game/combat/weapons/WeaponControllerRanged.h"
#include "game/multiplayer/avatar/skills/NetworkBulletsProvider.h"

namespace Tovak {

namespace {

// Throws one grenade for each attack, to where its wielder looks.
class WeaponControllerGrenade : public WeaponControllerRanged
{
public:
    void OnAttackHit(OnHit OnAttackHit, bool, Engine::SceneObject*) override
    {
        // The bonus range is given as 0, and the empty effects function means that a throw does
        // not run PlayEffects.
        bulletsProvider->FireBullet(owner->Forward(), 0, std::move(OnAttackHit), 0, {});
    }
    void Describe(Engine::Fields& f) override
    {
        WeaponControllerRanged::Describe(f);
        f("bulletPrefab", bulletPrefab)("networkBulletPrefab", networkBulletPrefab);
        f.Check(bulletPrefab != nullptr, "bulletPrefab", "what it throws");
    }

protected:
    const std::shared_ptr<Engine::Template>& Projectile(bool isMatch) const override
    {
        return isMatch ? networkBulletPrefab : bulletPrefab;
    }
    // Made on this object, not sought above the model, so the slot does not matter.
    IBulletsProvider* MatchProvider(int) override { return &Object().AddComponent<NetworkBulletsProvider>(); }

private:
    std::shared_ptr<Engine::Template> bulletPrefab, networkBulletPrefab;
};

const Engine::RegisterComponent<WeaponControllerGrenade> registration("WeaponControllerGrenade");

} // namespace

} // namespace Tovak
