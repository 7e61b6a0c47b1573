/*
 * Turns configured chances into a concrete box reward: each call asks the generator for a type and
 * quality, has the service create that box and wraps it with the configured amount.
 */
#include "game/items/rewards/ContainerRewardWrapper.h"

#include "engine/content/Fields.h"
#include "game/core/ServiceProvider.h"
#include "game/items/containers/Container.h"
#include "game/items/containers/ContainerChanceGenerator.h"
#include "game/items/containers/IContainerService.h"
#include "game/items/rewards/RewardContainer.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<ContainerRewardWrapper> registration("ContainerRewardWrapper");
}

std::shared_ptr<RewardContainer> ContainerRewardWrapper::GetRewardContainer() const
{
    // Both stay uninitialized until the generator fills them in, so they mustn't be read earlier.
    ContainerType type;
    WeaponQuality quality;
    ContainerChanceGenerator->GetContainerTypeAndQuality(type, quality);
    auto& boxes = Service<IContainerService>();
    return std::make_shared<RewardContainer>(boxes.CreateContainer(type, quality, OpenContainerOnGrant),
                                             OpenContainerOnGrant, Amount);
}

void ContainerRewardWrapper::Describe(Engine::Fields& f)
{
    f("Amount", Amount)("ContainerChanceGenerator", ContainerChanceGenerator);
    f("OpenContainerOnGrant", OpenContainerOnGrant);
    // GetRewardContainer dereferences the generator directly, so an asset without one is reported
    // here.
    f.Check(ContainerChanceGenerator != nullptr, "ContainerChanceGenerator",
            "the name of the boxes' chances");
}

} // namespace Tovak
