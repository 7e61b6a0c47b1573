#pragma once

#include "engine/content/Content.h"
#include "engine/scene/World.h"
#include "engine/text/Localization.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/UiDriver.h"
#include "game/core/EventAggregator.h"
#include "game/core/ServiceProvider.h"
#include "game/core/badges/NotificationService.h"
#include "game/core/input/JoystickPackInputService.h"
#include "game/items/IItemsService.h"
#include "game/items/ResourcesService.h"
#include "game/items/containers/ContainerInventoryService.h"
#include "game/liveops/StatsService.h"
#include "tests/common/SourceFolder.h"
#include "tests/game/StandIns.h"
#include "tests/game/core/FakeMapsManagerService.h"
#include "tests/game/core/FakeSaveService.h"
#include "tests/game/core/FakeTutorialService.h"

namespace Tovak::Test {

// One run of the game without its main scene: the real services where they are cheap, stand-ins for
// the rest, a hero with pockets, a canvas and a finger. A test replaces what it is about:
//   struct ShopTest : testing::Test, Test::PartialGame { ShopTest() { Provide<ITimeService>(mine); } };
struct PartialGame
{
    explicit PartialGame(const std::string& contentFolder = SourceFolder() + "/content")
    {
        Engine::Localization::Load(SourceFolder() + "/content/texts");
        Engine::Content::Load(contentFolder);
        Provide<IEventAggregator>(std::make_shared<EventAggregator>());
        Provide<IInputService>(std::make_shared<JoystickPackInputService>());
        Provide<ISaveService>(save);
        Provide<ITutorialService>(tutorial);
        Provide<IMapsManagerService>(maps);
        Provide<INotificationService>(std::make_shared<NotificationService>());
        Provide<IStatsService>(stats);
        Provide<IResourcesService>(wallet);
        Provide<IMasterManagerService>(master);
        Provide<ICameraService>(camera);
        Provide<ITimeService>(clock);
        Provide<IPhoneNotifcationsService>(phone);
        Provide<IContainerCeremonyService>(ceremony);
        master->hero = world.AddObject("Hero");
        pockets = master->hero->AddComponent<Pockets>();
        canvas.AddComponent<Engine::Canvas>();
        Engine::SceneObject& services = Engine::Instantiate("ItemServices");
        items = services.Find<IItemsService>();
        boxes = services.Find<ContainerInventoryService>();
        ServiceProvider::AddOrReplaceService(items);
        ServiceProvider::AddOrReplaceService<IContainerService>(boxes.Get());
        Advance(0.04); // until all records are registered
    }

    template <class T> static void Provide(std::shared_ptr<T> service)
    {
        ServiceProvider::AddOrReplaceService<T>(std::move(service));
    }
    template <class T> static T& Get() { return Service<T>(); }
    template <class Event> void Publish(Event event) { Get<IEventAggregator>().Invoke(nullptr, event); }
    // A template of the interface, on the canvas.
    template <class T> T& Add(const char* templateName)
    {
        return *Engine::Instantiate(templateName, &canvas).FindInChildren<T>();
    }
    void Advance(double seconds)
    {
        for (int frames = static_cast<int>(std::lround(seconds * 60)); frames > 0; --frames)
            world.Frame();
    }

    Engine::World world;
    std::shared_ptr<FakeSaveService> save = std::make_shared<FakeSaveService>();
    std::shared_ptr<FakeTutorialService> tutorial = std::make_shared<FakeTutorialService>();
    std::shared_ptr<FakeMapsManagerService> maps = std::make_shared<FakeMapsManagerService>();
    std::shared_ptr<StatsService> stats = std::make_shared<StatsService>();
    std::shared_ptr<ResourcesService> wallet = std::make_shared<ResourcesService>();
    std::shared_ptr<Master> master = std::make_shared<Master>();
    std::shared_ptr<Camera> camera = std::make_shared<Camera>();
    std::shared_ptr<Clock> clock = std::make_shared<Clock>();
    std::shared_ptr<Phone> phone = std::make_shared<Phone>();
    std::shared_ptr<Ceremony> ceremony = std::make_shared<Ceremony>();
    IItemsService* items = nullptr;
    Engine::Ref<ContainerInventoryService> boxes;
    Engine::Ref<Pockets> pockets; // the hero's
    Engine::SceneObject& canvas = world.AddObject("Canvas");
    Engine::UiDriver finger{world};
};

} // namespace Tovak::Test
