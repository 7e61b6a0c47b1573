/*
 * Supplies the rocket templates and the fan of directions. Setup, firing and effects stay with the
 * base class, whose CacheDirections calls CalculateDirections ahead of the attack that uses the
 * result.
 */
#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "game/combat/weapons/Spread.h"
#include "game/combat/weapons/WeaponControllerRanged.h"

namespace Tovak {

namespace {

// Rocket launchers.
class WeaponControllerLaucher : public WeaponControllerRanged
{
public:
    void Describe(Engine::Fields& f) override
    {
        WeaponControllerRanged::Describe(f);
        f("rocketPrefab", rocketPrefab)("networkRocketPrefab", networkRocketPrefab);
        f.Check(rocketPrefab != nullptr, "rocketPrefab", "what it launches");
    }

protected:
    const std::shared_ptr<Engine::Template>& Projectile(bool isMatch) const override
    {
        return isMatch ? networkRocketPrefab : rocketPrefab;
    }
    void CalculateDirections(Engine::Vec3 forward, std::vector<Engine::Vec3>& directions,
                             int projectilesCount, float spreadAngle) override
    {
        // The place is the plain index, so the fan runs evenly from edge to edge: 3 rockets over
        // 30 degrees turn by -15, 0 and 15. A single one keeps forward.
        Spread(forward, directions, projectilesCount, spreadAngle,
               [](int i) { return static_cast<float>(i); });
        // Turning keeps forward's length, which need not be 1.
        for (Engine::Vec3& direction : directions)
            direction = Engine::Normalized(direction);
    }

private:
    std::shared_ptr<Engine::Template> rocketPrefab, networkRocketPrefab;
};

const Engine::RegisterComponent<WeaponControllerLaucher> registration("WeaponControllerLaucher");

} // namespace

} // namespace Tovak
