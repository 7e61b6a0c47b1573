#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "game/combat/weapons/Spread.h"
#include "game/combat/weapons/WeaponControllerRanged.h"

namespace Tovak {

namespace {

// Guns.
class FireWeaponController : public WeaponControllerRanged
{
public:
    void Describe(Engine::Fields& f) override
    {
        WeaponControllerRanged::Describe(f);
        f("bulletPrefab", bulletPrefab)("networkBulletPrefab", networkBulletPrefab);
        f("useRandomDirections", useRandomDirections);
        f.Check(bulletPrefab != nullptr, "bulletPrefab", "what it shoots");
    }

protected:
    const std::shared_ptr<Engine::Template>& Projectile(bool isMatch) const override
    {
        return isMatch ? networkBulletPrefab : bulletPrefab;
    }
    void CalculateDirections(Engine::Vec3 forward, std::vector<Engine::Vec3>& directions,
                             int projectilesCount, float spreadAngle) override
    {
        Spread(forward, directions, projectilesCount, spreadAngle, [&](int i) {
            return useRandomDirections ? static_cast<float>(projectilesCount - 1) * GetRNGNext()
                                       : static_cast<float>(i);
        });
    }

private:
    std::shared_ptr<Engine::Template> bulletPrefab, networkBulletPrefab;
    bool useRandomDirections = false; // pellets scatter anew with each shot
};

const Engine::RegisterComponent<FireWeaponController> registration("FireWeaponController");

} // namespace

} // namespace Tovak
