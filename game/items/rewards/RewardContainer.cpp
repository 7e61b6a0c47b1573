/*
 * Wraps a loot box as a reward that is either opened on grant or put into a slot for later.
 * OnConsumed isn't raised by GrantReward itself: it follows the box's own opening event, which is
 * forwarded while the reward is enabled.
 */
#include "game/items/rewards/RewardContainer.h"

#include "engine/ui/Sprite.h"
#include "game/core/ServiceProvider.h"
#include "game/items/containers/Container.h"
#include "game/items/containers/IContainerService.h"
#include "game/ui/screens/containers/IContainersUIService.h"

namespace Tovak {

namespace {

IContainerService& Slots()
{
    return Service<IContainerService>();
}

} // namespace

RewardContainer::RewardContainer(std::shared_ptr<Tovak::Container> container, bool openContainerOnGrant,
                                 int amount)
    : Reward(nullptr, amount), container(std::move(container)), openContainerOnGrant(openContainerOnGrant)
{
    // Listens from the start, even if no widget ever shows the reward.
    Enable();
    // The parameter of the same name has been moved from and is empty, so the member must be named
    // through this.
    if (openContainerOnGrant)
        this->container->Unlock();
}

std::shared_ptr<Engine::Sprite> RewardContainer::GetIcon() const
{
    return container->Sprite;
}

bool RewardContainer::GrantReward()
{
    if (!openContainerOnGrant)
        return Slots().TryEquipContainer(container);
    container->OpenMultiple(amount);
    return true;
}

void RewardContainer::ShowInfoUI()
{
    // A slot of -1 means that the box is in none.
    Service<IContainersUIService>().GetContainerPopUp().Init(container,
                                                             Slots().GetContainerSlot(*container) != -1);
}

Engine::SceneObject* RewardContainer::GetBackgroundObject()
{
    if (Slots().GetContainerSlot(*container) != -1 || Slots().HasEmptySlots())
        return nullptr;
    return &container->GetSwirldObject();
}

void RewardContainer::Enable()
{
    // Removing first keeps a single listener, however often Enable runs. Otherwise one opening
    // would raise OnConsumed several times.
    Disable();
    if (container)
        container->OnOpenned.Add(this, &RewardContainer::OnContainerOpenned);
}

void RewardContainer::Disable()
{
    if (container)
        container->OnOpenned.Remove(this, &RewardContainer::OnContainerOpenned);
}

std::shared_ptr<Reward> RewardContainer::GetCopy()
{
    // Returns this very object, which must therefore already be owned by a shared_ptr.
    return shared_from_this();
}

std::shared_ptr<Reward> RewardContainer::GetDeepCopy()
{
    // The box's present unlocked state is handed on, not the one it was created with.
    return std::make_shared<RewardContainer>(
        Slots().CreateContainer(container->ContainerType, container->Quality, container->IsUnlocked()),
        openContainerOnGrant, amount);
}

} // namespace Tovak
