/*
 * Declares the component behind IContainerService, which is at once a scene component, a saved
 * record and a listener for entering and leaving the hub. Its configured fields are filled through
 * Describe and read from OnCreated on, while the slots, the hub flag and the timer are run-time
 * state. Of these only the boxes in the slots reach the save, by way of ContainersSave.
 */
#pragma once

#include "engine/scene/Component.h"
#include "game/core/ISubscriber.h"
#include "game/core/events/ApplicationEvents.h"
#include "game/items/containers/ContainerSave.h"
#include "game/items/containers/IContainerService.h"
#include "game/online/SavedRecord.h"

namespace Tovak {

// The slots, their timers and their place in the save, and the templates that every box copies.
class ContainerInventoryService : public Engine::Component,
                                  public IContainerService,
                                  public SavedRecord,
                                  public ISubscriber<OnHubEnterEventArgs>,
                                  public ISubscriber<OnHubExitEventArgs>
{
public:
    // The templates of one quality. GetContainerOriginal picks the pool by Quality first, then the
    // box by its type.
    struct ContainerQualityPool
    {
        WeaponQuality Quality = WeaponQuality::COMMON;
        std::vector<std::shared_ptr<Container>> DefaultContainers;
        void Describe(Engine::Fields& fields);
    };
    // The whole record as WriteSave writes it and OnLoad reads it, with one entry for each filled
    // slot.
    struct ContainersSave
    {
        std::vector<ContainerSave> containerSaves;
        void Describe(Engine::Fields& fields);
    };

    void OnCreated() override;
    void OnStart() override;
    void OnUpdate() override;
    void Describe(Engine::Fields& fields) override;

    bool HasEmptySlots() const override { return FirstEmptySlot() != nullptr; }
    const std::vector<std::shared_ptr<ContainerSlot>>& GetSlots() const override { return slots; }
    bool TryEquipContainer(std::shared_ptr<Container> container) override;
    std::shared_ptr<Container> CreateContainer(ContainerType type, WeaponQuality quality,
                                               bool isUnlocked) override;
    std::shared_ptr<Container> GetContainerOriginal(ContainerType type, WeaponQuality quality) const override;
    int GetContainerSlot(const Container& container) const override;

    Tovak::SaveCategory SaveCategory() const override { return Tovak::SaveCategory::INVENTORY; }
    SaveKey Key() const override { return SaveKey::CONTAINERS; }
    void OnLoad(const std::string& saveData) override;

    void Handler(const void* sender, const OnHubEnterEventArgs& e) override;
    void Handler(const void* sender, const OnHubExitEventArgs& e) override;

protected:
    std::string WriteSave() override;

private:
    // The slot stays owned by the slots vector; null means that all are taken.
    ContainerSlot* FirstEmptySlot() const;
    void Equip(ContainerSlot& slot, std::shared_ptr<Container> container);
    // Shared target of the slot and box events, so that clearing a slot, unlocking a box or
    // starting its timer marks the record for saving.
    void OnChanged() { SetDirty(); }

    // Read once to build the slots, and again in OnLoad as the limit for saved indices. After a
    // cut from 4 to 2, a box saved in slot 3 is left out with a warning.
    int slotsCount = 4;
    std::vector<ContainerQualityPool> ContainerPools;
    std::shared_ptr<Container> tutorialContainer;
    float containerUpdateInterval = 1; // seconds

    std::vector<std::shared_ptr<ContainerSlot>> slots; // by their index
    bool updateContainers = false;                     // while the player is in the hub
    // Unscaled seconds since the last poll. It grows only in the hub and keeps its value while the
    // player is away.
    float timer = 0;
};

} // namespace Tovak
