/*
 * Gives the hero back health or ammunition between two sub-maps, as a gift or for gems. The paid
 * way takes the gems first and then goes through the same RestoreByType as the free one. Both
 * kinds end in FinishRestore, which records that a restore was used and tells the listeners.
 */
#include "game/campaign/levels/MidLevelData.h"

#include "engine/content/Fields.h"
#include "engine/scene/SceneObject.h"
#include "game/campaign/IInGameManager.h"
#include "game/combat/IAttackable.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"
#include "game/core/wallet/IResourcesService.h"
#include "game/items/inventory/PlayerInventory.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<MidLevelData> registration("MidLevelData");

// There must be a hero by now; the pointer is followed without a test.
Engine::SceneObject& Fighter()
{
    return *Service<IMasterManagerService>().Dazu();
}

} // namespace

void MidLevelData::Describe(Engine::Fields& f)
{
    f("healthRestoreValue", healthRestoreValue)("ammunitionRestoreValue", ammunitionRestoreValue);
    f("gemsToRestoreHealth", gemsToRestoreHealth)("gemsToRestoreAmmunition", gemsToRestoreAmmunition);
    f.Check(healthRestoreValue >= 0 && healthRestoreValue <= 100, "healthRestoreValue", "0 to 100");
}

void MidLevelData::RestoreHealth()
{
    // The cast comes before the division: 25 becomes 0.25, where whole numbers would give 0.
    Fighter().Find<IAttackable>()->Heal(static_cast<float>(healthRestoreValue) / 100, true);
    FinishRestore();
}

void MidLevelData::RestoreAmmuntion()
{
    Fighter().Find<PlayerInventory>()->AddBulletsToAll(1, false);
    FinishRestore();
}

void MidLevelData::FinishRestore()
{
    Service<IInGameManager>().SetHasUsedRestore(true);
    OnRestored();
}

void MidLevelData::RestoreByType(MidLevelRestoreType restoreType)
{
    if (restoreType == MidLevelRestoreType::Ammunition)
        RestoreAmmuntion();
    else if (restoreType == MidLevelRestoreType::Health)
        RestoreHealth();
}

bool MidLevelData::TryRestoreWithGems(MidLevelRestoreType restoreType)
{
    const bool isHealth = restoreType == MidLevelRestoreType::Health;
    // When the payment is refused nothing else has happened yet: no restore, no flag and no event.
    if (!Service<IResourcesService>().TryPayWithGems(isHealth ? gemsToRestoreHealth
                                                              : gemsToRestoreAmmunition))
        return false;
    RestoreByType(restoreType);
    return true;
}

} // namespace Tovak
