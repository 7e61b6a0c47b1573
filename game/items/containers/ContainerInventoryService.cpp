/*
 * Keeps the player's boxes in a fixed row of slots and carries them through timing and saving.
 * OnCreated builds the slots, which must exist before OnLoad puts saved boxes back by index;
 * OnStart hooks up the hub events and the save service. TryEquipContainer and OnLoad both end in
 * Equip, which ties a box's events to SetDirty. The hub events switch the polling in OnUpdate on
 * and off.
 */
#include "game/items/containers/ContainerInventoryService.h"

#include "engine/content/Fields.h"
#include "engine/content/Json.h"
#include "engine/log/Log.h"
#include "engine/scene/World.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ServiceProvider.h"
#include "game/items/containers/Container.h"
#include "game/items/containers/ContainerSlot.h"
#include "game/online/ISaveService.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<ContainerInventoryService> registration("ContainerInventoryService");
}

void ContainerInventoryService::OnCreated()
{
    for (int i = 0; i < slotsCount; ++i) {
        // A slot's Index equals its position in the vector; OnLoad relies on this when it looks
        // slots up by the saved index.
        slots.push_back(std::make_shared<ContainerSlot>(i));
        slots.back()->OnSlotCleared.Add(this, &ContainerInventoryService::OnChanged);
    }
}

void ContainerInventoryService::OnStart()
{
    auto& events = Service<IEventAggregator>();
    events.Subscribe<OnHubEnterEventArgs>(this);
    events.Subscribe<OnHubExitEventArgs>(this);
    Service<ISaveService>().Register(*this);
}

void ContainerInventoryService::Handler(const void*, const OnHubEnterEventArgs&)
{
    updateContainers = true;
}

void ContainerInventoryService::Handler(const void*, const OnHubExitEventArgs&)
{
    updateContainers = false;
}

void ContainerInventoryService::OnUpdate()
{
    if (!updateContainers)
        return;
    // The frame that reaches the interval only adds to the timer, and the next one polls. With an
    // interval of 1 and frames of 0.4 s, the timer goes 0.4, 0.8, 1.2, and the fourth frame
    // updates the boxes. The excess is dropped, so this sets how often boxes are polled and is no
    // exact clock.
    if (timer < containerUpdateInterval) {
        timer += GetWorld().GetTime().UnscaledDelta();
        return;
    }
    for (const auto& slot : slots)
        if (const std::shared_ptr<Container> container = slot->EquipedContainer)
            container->UpdateTimer();
    timer = 0;
}

bool ContainerInventoryService::TryEquipContainer(std::shared_ptr<Container> container)
{
    // The slot is looked for first, so a refused box is neither initialised nor marked for saving.
    ContainerSlot* slot = FirstEmptySlot();
    if (!slot)
        return false;
    SetDirty();
    // A box from CreateContainer is initialised already; a second Init is avoided here.
    if (!container->IsInited())
        container->Init(false);
    Equip(*slot, std::move(container));
    return true;
}

// Does not call SetDirty itself, so OnLoad can use it without marking the record as changed. The
// slot takes the box before the handlers are added, so an unlock or timer start raised during
// EquipContainer does not reach OnChanged.
void ContainerInventoryService::Equip(ContainerSlot& slot, std::shared_ptr<Container> container)
{
    slot.EquipContainer(container);
    container->OnUnlocked.Add(this, &ContainerInventoryService::OnChanged);
    container->OnTimerStarted.Add(this, &ContainerInventoryService::OnChanged);
}

std::shared_ptr<Container> ContainerInventoryService::CreateContainer(ContainerType type,
                                                                      WeaponQuality quality, bool isUnlocked)
{
    const std::shared_ptr<Container> original = GetContainerOriginal(type, quality);
    if (!original)
        throw std::invalid_argument("there is no box of type " + std::string(Engine::NameOf(type)) +
                                    " and quality " + std::string(Engine::NameOf(quality)));
    // Init must work on a copy, since the template serves every later box of this type and
    // quality.
    auto container = Engine::CopyOf(*original);
    container->Init(isUnlocked);
    return container;
}

std::shared_ptr<Container> ContainerInventoryService::GetContainerOriginal(ContainerType type,
                                                                           WeaponQuality quality) const
{
    // The tutorial box has a single template, returned whatever quality is asked for; it is null
    // when none is set.
    if (type == ContainerType::TUTORIAL)
        return tutorialContainer;
    // The first match wins, so a second template of the same type and quality is never reached.
    for (const ContainerQualityPool& pool : ContainerPools)
        if (pool.Quality == quality)
            for (const auto& container : pool.DefaultContainers)
                if (container->ContainerType == type)
                    return container;
    return nullptr;
}

int ContainerInventoryService::GetContainerSlot(const Container& container) const
{
    // Compares addresses, not contents: another copy of the same template counts as being in no
    // slot.
    for (const auto& slot : slots)
        if (slot->EquipedContainer.get() == &container)
            return slot->Index;
    return -1;
}

ContainerSlot* ContainerInventoryService::FirstEmptySlot() const
{
    for (const auto& slot : slots)
        if (slot->IsEmpty())
            return slot.get();
    return nullptr;
}

std::string ContainerInventoryService::WriteSave()
{
    ContainersSave save;
    for (const auto& slot : slots)
        if (!slot->IsEmpty())
            save.containerSaves.push_back(slot->EquipedContainer->GetSaveData());
    return Engine::JsonRecord::Write(save);
}

void ContainerInventoryService::OnLoad(const std::string& saveData)
{
    if (saveData.empty())
        return;
    ContainersSave save;
    Read(saveData, save);
    for (const ContainerSave& kept : save.containerSaves) {
        // The numbers may match no enumerator; the lookup below then finds no template and the
        // entry is skipped.
        const auto type = static_cast<ContainerType>(kept.containerType);
        const auto quality = static_cast<WeaponQuality>(kept.quality);
        // Checking the template here keeps CreateContainer from throwing, so one unusable entry
        // does not cost the player the rest.
        if (kept.slotIndex < 0 || kept.slotIndex >= slotsCount || !GetContainerOriginal(type, quality)) {
            Engine::Log::Warning("A saved box is left out: type " + std::to_string(kept.containerType) +
                                 ", quality " + std::to_string(kept.quality) + ", slot " +
                                 std::to_string(kept.slotIndex));
            continue;
        }
        const std::shared_ptr<Container> container = CreateContainer(type, quality, false);
        // The saved state goes over the fresh state that CreateContainer has just set, so this
        // must come second.
        container->Init(kept);
        // If two entries name the same slot, the later one replaces the earlier.
        Equip(*slots[static_cast<size_t>(kept.slotIndex)], container);
    }
}

void ContainerInventoryService::Describe(Engine::Fields& f)
{
    f("slotsCount", slotsCount)("ContainerPools", ContainerPools)("tutorialContainer", tutorialContainer);
    f("containerUpdateInterval", containerUpdateInterval);
    f.Check(slotsCount >= 0, "slotsCount", "0 slots or more");
}

void ContainerInventoryService::ContainerQualityPool::Describe(Engine::Fields& f)
{
    f("Quality", Quality)("DefaultContainers", DefaultContainers);
}

void ContainerInventoryService::ContainersSave::Describe(Engine::Fields& f)
{
    f("containerSaves", containerSaves);
}

} // namespace Tovak
