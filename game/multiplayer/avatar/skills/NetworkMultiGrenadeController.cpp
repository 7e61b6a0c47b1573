/*
 * Adds a burst to the grenade's flight and fuse, which it leaves to its base class. Setup puts a
 * NetworkBulletsProvider on the grenade itself, and when the fuse has run out the base calls
 * Explode, which throws the smaller grenades through it. They get this grenade's own OnAttackHit,
 * so their hits are reported like those of the first throw.
 */
#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "game/multiplayer/avatar/skills/NetworkBulletsProvider.h"
#include "game/multiplayer/avatar/skills/NetworkGrenadeController.h"

using namespace Engine;

namespace Tovak {

namespace {

// Bursts into a ring of smaller grenades and does no harm itself.
class NetworkMultiGrenadeController : public NetworkGrenadeController
{
public:
    void Describe(Fields& f) override
    {
        NetworkGrenadeController::Describe(f);
        f("subGrenadePrefab", subGrenadePrefab)("subGrenadesCount", subGrenadesCount);
        f("subGrenadeDegreeVariation", subGrenadeDegreeVariation);
        f.Check(subGrenadePrefab != nullptr, "subGrenadePrefab", "the grenades that it bursts into");
    }

    void Setup(WeaponSubType subType, float range, SceneObject& thrower, LayerMask mask) override
    {
        NetworkGrenadeController::Setup(subType, range, thrower, mask);
        auto& provider = Object().AddComponent<NetworkBulletsProvider>();
        // Without a range, so that each draws its own.
        provider.Init(subGrenadePrefab, subType, 0, thrower, {},
                      [this] { return GetTransform().Position(); });
        subGrenadesProvider = provider;
    }

protected:
    void Explode() override
    {
        // Without a provider or with a count of 0 nothing is thrown, nor divided by 0.
        for (int i = 0; subGrenadesProvider && i < subGrenadesCount; ++i) {
            // With 4 grenades and a variation of 10 the second flies between 80 and 100 degrees.
            const float turn = 360.0f / static_cast<float>(subGrenadesCount) * static_cast<float>(i) +
                               Draw({-subGrenadeDegreeVariation, subGrenadeDegreeVariation});
            subGrenadesProvider->FireBullet(FromEuler({0, turn, 0}) * Forward, 0, OnAttackHit, i, {});
        }
    }

private:
    std::shared_ptr<Template> subGrenadePrefab;
    int subGrenadesCount = 4;
    float subGrenadeDegreeVariation = 0;
    Ref<IBulletsProvider> subGrenadesProvider;
};

const RegisterComponent<NetworkMultiGrenadeController> registration("NetworkMultiGrenadeController");

} // namespace

} // namespace Tovak
