/*
 * Brings the fallen hero back, free through Revive or for gems through TryReviveWithGems, which
 * pays first and then takes the same path.
 */
#include "game/campaign/levels/RevivalData.h"

#include "engine/content/Fields.h"
#include "engine/log/Log.h"
#include "engine/scene/SceneObject.h"
#include "game/combat/IAttackable.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"
#include "game/core/wallet/IResourcesService.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<RevivalData> registration("RevivalData");
}

void RevivalData::Describe(Engine::Fields& f)
{
    f("gemsToRevive", gemsToRevive);
}

void RevivalData::Revive()
{
    // The hero is on his feet before OnRevive tells anyone. He must exist when this is called.
    Service<IMasterManagerService>().Dazu()->Find<IAttackable>()->Revive();
    OnRevive();
}

bool RevivalData::TryReviveWithGems()
{
    if (!Service<IResourcesService>().TryPayWithGems(gemsToRevive))
        return false;
    Engine::Log::Info("try revive with gems 2");
    Revive();
    return true;
}

} // namespace Tovak
