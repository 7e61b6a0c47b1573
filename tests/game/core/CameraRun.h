/*
 * Builds a small world in which a CameraService moves a target after a hero and a virtual camera
 * follows that target. The constructor registers the services and components first and creates the
 * CameraService last. Tests then change the shared config, send events through the shared
 * aggregator and step frames to see where the target ends up.
 */
#pragma once

#include "engine/scene/World.h"
#include "engine/visual/Camera.h"
#include "engine/visual/CameraEffects.h"
#include "engine/visual/CameraImpulses.h"
#include "engine/visual/VirtualCamera.h"
#include "game/campaign/MapInfo.h"
#include "game/campaign/markers/CameraStartPoint.h"
#include "game/core/EventAggregator.h"
#include "game/core/SequenceLoader.h"
#include "game/core/ServiceProvider.h"
#include "game/core/Tracker.h"
#include "game/core/camera/CameraConfig.h"
#include "game/core/camera/CameraImpulseConfig.h"
#include "game/core/camera/CameraService.h"
#include "game/core/camera/CameraTarget.h"
#include "game/core/events/ApplicationEvents.h"
#include "tests/game/core/FakeMapsManagerService.h"

#include <gmock/gmock.h>

namespace Tovak::Test {

using Engine::Vec3;

// A camera that follows a hero, before any map is loaded.
struct CameraRun : testing::Test
{
    CameraRun()
    {
        ServiceProvider::AddOrReplaceService<IEventAggregator>(events);
        ServiceProvider::AddOrReplaceService<ITracker<CameraStartPoint>>(
            std::make_shared<Tracker<CameraStartPoint>>());
        const auto maps = std::make_shared<FakeMapsManagerService>();
        maps->map = std::make_shared<MapInfo>();
        // The map shares this config object, so the fields a test sets after construction are seen
        // through the map too.
        maps->map->cameraConfig = config;
        ServiceProvider::AddOrReplaceService<IMapsManagerService>(maps);

        world.AddScene("Main");
        world.SetActiveScene(*world.FindScene("Main"));
        mainCamera.AddComponent<Engine::Camera>();
        mainCamera.AddComponent<Engine::CameraBlur>().SetEnabled(false);
        // The height of 2 shows whether the target takes over the hero's y or ignores it.
        hero.SetPosition({10, 2, 0});
        virtualCamera.follow = target.Object();
        virtualCamera.offset = {0, 10, 0};
        impulse->velocity = {0, -1, 0};
        service = std::make_shared<CameraService>(mainCamera, target, virtualCamera, impulse);
        ServiceProvider::AddOrReplaceService<ICameraService>(service);
        service->InitCameraTarget(hero);
        // The component type is looked up by its name and dereferenced at once, so it must be
        // registered under exactly this name.
        target.Object().AddComponent(*Engine::ComponentType::Find("MapCamera"));
    }
    void Run(int frames)
    {
        for (int i = 0; i < frames; ++i)
            world.Frame();
    }
    // As the loading state does it.
    void LoadMap()
    {
        SequenceLoader loader([] {}, true);
        // Listeners add their steps to the loader during this event, so it has to come before
        // Start. The loader is a local object, which is why the frames for its steps are run here,
        // before it goes out of scope.
        events->Invoke(this, OnStartLoadSequenceEventArgs{loader, false, false});
        loader.Start();
        Run(5);
    }
    Vec3 TargetPosition() const { return target.GetTransform().Position(); }

    // Declared ahead of the references below, which are initialised from it in declaration order.
    // It is also destroyed after all of them.
    Engine::World world;
    std::shared_ptr<EventAggregator> events = std::make_shared<EventAggregator>();
    std::shared_ptr<CameraConfig> config = std::make_shared<CameraConfig>();
    std::shared_ptr<CameraImpulseConfig> impulse = std::make_shared<CameraImpulseConfig>();
    Engine::SceneObject& mainCamera = world.AddObject("Camera");
    Engine::SceneObject& hero = world.AddObject("Hero");
    Engine::VirtualCamera& virtualCamera = world.AddObject("Follow").AddComponent<Engine::VirtualCamera>();
    CameraTarget& target = world.AddObject("Target").AddComponent<CameraTarget>();
    // Empty until the constructor body fills it, once the main camera has its components.
    std::shared_ptr<CameraService> service;
};

} // namespace Tovak::Test
