#pragma once

#include "engine/content/Content.h"
#include "engine/scene/World.h"
#include "engine/text/Localization.h"
#include "game/core/EventAggregator.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"
#include "game/core/badges/NotificationService.h"
#include "game/core/time/ITimeService.h"
#include "game/core/wallet/ResourcesService.h"
#include "game/items/IItemsService.h"
#include "game/items/containers/Container.h"
#include "game/items/containers/ContainerInventoryService.h"
#include "game/items/containers/ContainerSlot.h"
#include "game/items/containers/IContainerCeremonyService.h"
#include "game/items/data/ItemData.h"
#include "game/items/inventory/Inventory.h"
#include "game/liveops/StatsService.h"
#include "game/online/notifications/IPhoneNotifcationsService.h"
#include "game/online/notifications/PhoneNotificationData.h"
#include "tests/game/core/FakeSaveService.h"
#include "tests/game/core/FakeTutorialService.h"

#include <map>

namespace Tovak::Test {

// Remembers what it was given.
struct Pockets : Inventory
{
    std::vector<std::pair<std::string, int>> given;
    void OnStart() override {}
    void OnDestroyed() override {}
    Slot AddItem(std::shared_ptr<ItemData> itemData, int amount) override
    {
        given.emplace_back(itemData->Name(), amount);
        return nullptr;
    }
};

struct Master : IMasterManagerService
{
    GameMode CurrentGameMode() const override { return GameMode::SINGLEPLAYER; }
    void SetCurrentGameMode(GameMode) override {}
    void SetSpawnParentTransformAsParent(Engine::SceneObject&) override {}
    Engine::SceneObject& GetVirtualCamera() const override { return *hero; }
    Engine::SceneObject* Dazu() const override { return hero.Get(); }
    Engine::Ref<Engine::SceneObject> hero;
};

struct Clock : ITimeService
{
    DateTime now{2026, 5, 1, 12};
    bool IsInited() const override { return true; }
    DateTime GetCurrentTime() const override { return now; }
};

struct Phone : IPhoneNotifcationsService
{
    std::map<int, PhoneNotificationData> scheduled;
    Engine::Event<bool> changed;
    Engine::Event<bool>& OnPermissionChanged() override { return changed; }
    Engine::Event<bool>& OnLocalPermissionChanged() override { return changed; }
    bool HasPermission() const override { return true; }
    bool HasLocalPermission() const override { return true; }
    void ScheduleNotification(const PhoneNotificationData& data) override { scheduled[data.id] = data; }
    void CancelAllNotifications() override { scheduled.clear(); }
    void CancelNotification(int id) override { scheduled.erase(id); }
    bool ChangeLocalNotificationPermission(bool wantedState) override { return wantedState; }
};

struct Ceremony : IContainerCeremonyService
{
    std::vector<std::shared_ptr<Container>> shown;
    void StartCeremony(std::vector<std::shared_ptr<Container>> containers) override { shown = containers; }
};

// One run of the game as far as boxes, levels and upgrades need it, with the real items.
struct BoxOwner
{
    BoxOwner()
    {
        Engine::Localization::Load(SOURCE_FOLDER "/content/texts");
        Engine::Content::Load(SOURCE_FOLDER "/content");
        Provide<IEventAggregator>(std::make_shared<EventAggregator>());
        Provide<ISaveService>(save);
        Provide<ITutorialService>(std::make_shared<FakeTutorialService>());
        Provide<INotificationService>(std::make_shared<NotificationService>());
        Provide<IStatsService>(std::make_shared<StatsService>());
        Provide<IResourcesService>(std::make_shared<ResourcesService>());
        Provide<IMasterManagerService>(master);
        Provide<ITimeService>(clock);
        Provide<IPhoneNotifcationsService>(phone);
        Provide<IContainerCeremonyService>(ceremony);
        master->hero = world.AddObject("Hero");
        pockets = master->hero->AddComponent<Pockets>();
        Engine::SceneObject& services = Engine::Instantiate("ItemServices");
        ServiceProvider::AddOrReplaceService(services.Find<IItemsService>());
        ServiceProvider::AddOrReplaceService(services.Find<IContainerService>());
        boxes = services.Find<ContainerInventoryService>();
        world.Frame();
        world.Frame();
    }

    template <class T> static void Provide(std::shared_ptr<T> service)
    {
        ServiceProvider::AddOrReplaceService<T>(std::move(service));
    }
    template <class T> static T& Get() { return ServiceProvider::GetService<T>(); }
    template <class Event> void Publish(Event event) { Get<IEventAggregator>().Invoke(nullptr, event); }
    void Advance(double seconds)
    {
        for (int i = 0; i < static_cast<int>(seconds * 60 + 0.5); ++i)
            world.Frame();
    }

    Engine::World world;
    std::shared_ptr<FakeSaveService> save = std::make_shared<FakeSaveService>();
    std::shared_ptr<Master> master = std::make_shared<Master>();
    std::shared_ptr<Clock> clock = std::make_shared<Clock>();
    std::shared_ptr<Phone> phone = std::make_shared<Phone>();
    std::shared_ptr<Ceremony> ceremony = std::make_shared<Ceremony>();
    Engine::Ref<Pockets> pockets;
    Engine::Ref<ContainerInventoryService> boxes;
};

} // namespace Tovak::Test
