#include "engine/visual/Camera.h"
#include "engine/scene/World.h"
#include "engine/visual/CameraEffects.h"
#include "engine/visual/CameraImpulses.h"
#include "engine/visual/Display.h"
#include "engine/visual/VirtualCamera.h"
#include "game/campaign/MapInfo.h"
#include "game/campaign/markers/CameraStartPoint.h"
#include "game/core/CoroutinesHandler.h"
#include "game/core/EventAggregator.h"
#include "game/core/SequenceLoader.h"
#include "game/core/ServiceProvider.h"
#include "game/core/Tracker.h"
#include "game/core/camera/CameraConfig.h"
#include "game/core/camera/CameraFixedRatio.h"
#include "game/core/camera/CameraImpulseConfig.h"
#include "game/core/camera/CameraService.h"
#include "game/core/camera/CameraTarget.h"
#include "game/core/camera/LocalCameraController.h"
#include "game/core/utils/FaceCamera.h"
#include "tests/game/core/FakeMapsManagerService.h"

#include <gmock/gmock.h>

using namespace Tovak;
using Engine::Vec3;

namespace {

struct CameraTest : testing::Test
{
    CameraTest()
    {
        ServiceProvider::AddOrReplaceService<IEventAggregator>(events);
        ServiceProvider::AddOrReplaceService<ITracker<CameraStartPoint>>(
            std::make_shared<Tracker<CameraStartPoint>>());
        const auto maps = std::make_shared<FakeMapsManagerService>();
        maps->map = std::make_shared<MapInfo>();
        maps->map->cameraConfig = config;
        ServiceProvider::AddOrReplaceService<IMapsManagerService>(maps);

        world.AddScene("Main");
        world.SetActiveScene(*world.FindScene("Main"));
        mainCamera.AddComponent<Engine::Camera>();
        mainCamera.AddComponent<Engine::CameraBlur>().SetEnabled(false);
        hero.SetPosition({10, 2, 0});
        virtualCamera.follow = target.Object();
        virtualCamera.offset = {0, 10, 0};
        impulse->velocity = {0, -1, 0};
        service = std::make_shared<CameraService>(mainCamera, target, virtualCamera, impulse);
        ServiceProvider::AddOrReplaceService<ICameraService>(service);
        service->InitCameraTarget(hero);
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
        events->Invoke(this, OnStartLoadSequenceEventArgs{loader, false, false});
        loader.Start();
        Run(5);
    }
    Vec3 TargetPosition() const { return target.GetTransform().Position(); }

    Engine::World world;
    std::shared_ptr<EventAggregator> events = std::make_shared<EventAggregator>();
    std::shared_ptr<CameraConfig> config = std::make_shared<CameraConfig>();
    std::shared_ptr<CameraImpulseConfig> impulse = std::make_shared<CameraImpulseConfig>();
    Engine::SceneObject& mainCamera = world.AddObject("Camera");
    Engine::SceneObject& hero = world.AddObject("Hero");
    Engine::VirtualCamera& virtualCamera = world.AddObject("Follow").AddComponent<Engine::VirtualCamera>();
    CameraTarget& target = world.AddObject("Target").AddComponent<CameraTarget>();
    std::shared_ptr<CameraService> service;
};

} // namespace

TEST_F(CameraTest, WaitsAtTheStartPointPansToTheHeroAndFollows)
{
    config->StartFocusDelay = 0.5f;
    config->MuteY = true;
    config->CameraTargetPanSpeed = 10;
    config->panningSpeedCurve = Engine::Curve({{0, 1}, {1, 1}});
    world.AddObject("Start").AddComponent<CameraStartPoint>().GetTransform().SetPosition({0, 0, 0});
    world.AddObject("Later").AddComponent<CameraStartPoint>().GetTransform().SetPosition({9, 9, 9});
    Run(1);
    LoadMap();
    EXPECT_EQ(TargetPosition(), Vec3(0));
    EXPECT_EQ(virtualCamera.GetTransform().Position(), Vec3(0, 10, 0)); // jumped along

    events->Invoke(this, OnMapStartEventArgs{1});
    Run(25);
    EXPECT_EQ(TargetPosition(), Vec3(0));
    Run(36); // half a second of panning
    EXPECT_NEAR(TargetPosition().x, 5, 0.4);
    EXPECT_EQ(virtualCamera.damping.x, config->CameraPanDamping);
    Run(60);
    EXPECT_EQ(TargetPosition(), Vec3(10, 0, 0));
    EXPECT_EQ(virtualCamera.damping.x, config->CameraDamping);

    service->EnableBossMapCameraOffset(true);
    Run(1);
    EXPECT_EQ(TargetPosition(), Vec3(10, 0, -3));
    events->Invoke(this, OnMapStarPlayEventArgs{true});
    Run(1);
    EXPECT_EQ(TargetPosition(), Vec3(10, 0, 0));
    events->Invoke(this, OnMapAboutToExit{});
    hero.SetPosition({0, 0, 0});
    Run(1);
    EXPECT_EQ(TargetPosition(), Vec3(10, 0, 0));
}

TEST_F(CameraTest, PlayStartEndsThePanning)
{
    config->StartFocusDelay = 0;
    Run(1);
    LoadMap();
    events->Invoke(this, OnMapStartEventArgs{1});
    Run(5);
    EXPECT_LT(TargetPosition().x, 5);
    events->Invoke(this, OnMapStarPlayEventArgs{false});
    Run(1);
    EXPECT_EQ(TargetPosition(), hero.Position());
}

TEST_F(CameraTest, MapsBringCamerasThatAreShownByName)
{
    Engine::SceneObject& local = world.AddObject("Local");
    local.AddComponent<LocalCameraController>();
    local.AddComponent<Engine::CameraBlur>().SetEnabled(false);
    auto& sign = world.AddObject("Sign").AddComponent<FaceCamera>();
    mainCamera.SetPosition({0, 0, 5});
    local.SetPosition({5, 0, 0});
    Run(1);
    EXPECT_FALSE(local.IsActive());
    EXPECT_NEAR(sign.GetTransform().Forward().z, 1, 1e-5);

    service->SwitchToLocalCamera("Main Camera");
    EXPECT_TRUE(local.IsActive());
    EXPECT_FALSE(mainCamera.IsActive());
    Run(1);
    EXPECT_NEAR(sign.GetTransform().Forward().x, 1, 1e-5);
    service->ActivateCameraBlur(true);
    EXPECT_TRUE(local.Find<Engine::CameraBlur>()->IsEnabled());
    EXPECT_FALSE(mainCamera.Find<Engine::CameraBlur>()->IsEnabled());

    service->SwitchToMainCamera();
    service->SwitchToLocalCamera("Nobody's");
    EXPECT_FALSE(local.IsActive());
    EXPECT_TRUE(mainCamera.IsActive());
    EXPECT_EQ(service->ActiveCamera(), &mainCamera);
}

TEST_F(CameraTest, ExplosionsShakeAndBarsKeepTheShape)
{
    auto& impulses = world.System<Engine::CameraImpulses>();
    service->PlayImpulse(hero, 0);
    Run(3);
    EXPECT_EQ(impulses.OffsetAt(hero.Position()), Vec3(0));
    service->PlayImpulse(hero, 2);
    Run(3);
    EXPECT_NE(impulses.OffsetAt(hero.Position()), Vec3(0));

    world.System<Engine::Display>().SetSize({2000, 1000});
    mainCamera.AddComponent<CameraFixedRatio>();
    Run(1);
    const Engine::Vec4 area = mainCamera.Find<Engine::Camera>()->viewport;
    EXPECT_NEAR(area.z, 8 / 9.0, 1e-5);
    EXPECT_NEAR(area.x, 0.5 / 9, 1e-5);
    EXPECT_EQ(Engine::Camera::Main(), mainCamera.Find<Engine::Camera>()); // the bars lie below
}

TEST_F(CameraTest, LoadingStepsRunInTheOrderOfTheirKeys)
{
    static std::vector<int> ran;
    ran.clear();
    const auto step = [](int number) -> SequenceLoader::Step {
        struct Wait
        {
            static Engine::Routine AndTell(int number)
            {
                co_await Engine::NextFrame();
                ran.push_back(number);
            }
        };
        return [number] { return Wait::AndTell(number); };
    };
    CoroutinesHandler& host = CoroutinesHandler::Create("Loading");
    SequenceLoader loader(host);
    for (const auto& [order, number] : {std::pair(400, 4), {10, 2}, {10, 3}, {0, 1}})
        loader.AddEnumerator(step(number), order);
    loader.Start();
    loader.AddEnumerator(step(9), 0); // too late
    Run(2);
    loader.AddOnFinishAction([] { ran.push_back(5); });
    Run(12);
    EXPECT_THAT(ran, testing::ElementsAre(1, 2, 3, 4, 5));
    loader.Start();
    loader.AbortSequence();
    Run(12);
    EXPECT_EQ(ran.size(), 5u);
}
