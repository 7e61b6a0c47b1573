#include "engine/content/Fields.h"
#include "game/items/inventory/Inventory.h"
#include "game/multiplayer/avatar/body/NetworkPlayerController.h"
#include "game/multiplayer/avatar/pickups/NetworkBasePickableController.h"

namespace Tovak {

namespace {

// A magazine. Who has no weapon for it takes it in vain.
class NetworkBulletPickableController : public NetworkBasePickableController
{
public:
    void Describe(Engine::Fields& f) override
    {
        NetworkBasePickableController::Describe(f);
        f("weaponSubType", weaponSubType);
    }

    void PickUp(NetworkPlayerController& avatar) override
    {
        NetworkBasePickableController::PickUp(avatar);
        avatar.Find<Inventory>()->OnBulletsPicked(weaponSubType, 1);
    }

private:
    WeaponSubType weaponSubType = WeaponSubType::PISTOL;
};

const Engine::RegisterComponent<NetworkBulletPickableController>
    registration("NetworkBulletPickableController");

} // namespace

} // namespace Tovak
