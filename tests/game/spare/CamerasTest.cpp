/*
 * Puts spare camera components into the world of CameraRun, lets it run and checks which camera is
 * active and where things stand or look. Switching and blur go through the camera service, the
 * fixed ratio is read from the camera's viewport, and the following camera is driven by its own
 * methods and by the start of a map.
 */
#include "engine/visual/Display.h"
#include "game/spare/cameras/CameraController.h"
#include "game/spare/cameras/CameraFixedRatio.h"
#include "game/spare/cameras/FaceCamera.h"
#include "game/spare/cameras/LocalCameraController.h"
#include "tests/game/core/CameraRun.h"

using namespace Tovak;
using Engine::Vec3;

using SpareCamerasTest = Test::CameraRun;

TEST_F(SpareCamerasTest, MapsBringCamerasThatAreShownByName)
{
    Engine::SceneObject& local = world.AddObject("Local");
    local.AddComponent<LocalCameraController>();
    // Starts switched off, so that the check below can tell which camera the service's blur
    // reached.
    local.AddComponent<Engine::CameraBlur>().SetEnabled(false);
    auto& sign = world.AddObject("Sign").AddComponent<FaceCamera>();
    mainCamera.SetPosition({0, 0, 5});
    local.SetPosition({5, 0, 0});
    Run(1);
    EXPECT_FALSE(local.IsActive());
    // The sign looks along z towards the main camera at 0, 0, 5; after the switch it must look
    // along x towards the local one at 5, 0, 0.
    EXPECT_NEAR(sign.GetTransform().Forward().z, 1, 1e-5);

    // This name brings up `local`, although its object is called "Local".
    service->SwitchToLocalCamera("Main Camera");
    EXPECT_TRUE(local.IsActive());
    EXPECT_FALSE(mainCamera.IsActive());
    Run(1);
    EXPECT_NEAR(sign.GetTransform().Forward().x, 1, 1e-5);
    service->ActivateCameraBlur(true);
    EXPECT_TRUE(local.Find<Engine::CameraBlur>()->IsEnabled());
    EXPECT_FALSE(mainCamera.Find<Engine::CameraBlur>()->IsEnabled());

    service->SwitchToMainCamera();
    // An unknown name must leave the main camera active.
    service->SwitchToLocalCamera("Nobody's");
    EXPECT_FALSE(local.IsActive());
    EXPECT_TRUE(mainCamera.IsActive());
    EXPECT_EQ(service->ActiveCamera(), &mainCamera);
}

TEST_F(SpareCamerasTest, BarsKeepTheShape)
{
    world.System<Engine::Display>().SetSize({2000, 1000});
    mainCamera.AddComponent<CameraFixedRatio>();
    Run(1);
    const Engine::Vec4 area = mainCamera.Find<Engine::Camera>()->viewport;
    // The screen is 2 to 1, and 8/9 of its width makes 16 to 9. The ninth left over is split into
    // two bars of 1/18 each, which is where the area begins.
    EXPECT_NEAR(area.z, 8 / 9.0, 1e-5);
    EXPECT_NEAR(area.x, 0.5 / 9, 1e-5);
    EXPECT_EQ(Engine::Camera::Main(), mainCamera.Find<Engine::Camera>()); // the bars lie below
}

TEST_F(SpareCamerasTest, ACameraOfItsOwnFollowsShakesAndReturns)
{
    Engine::SceneObject& rig = world.AddObject("Rig", false);
    const Engine::SceneObject& lens = rig.AddChild("Lens");
    rig.SetPosition({0, 8, 0});
    auto& camera = rig.AddComponent<CameraController>();
    // Switched on only when the lens and the controller are in place.
    rig.SetActive(true);
    camera.positionOffset = {0, 0, -4};
    camera.Init(hero); // at 10, 2, 0
    Run(20);
    EXPECT_GT(rig.Position().x, 3);
    EXPECT_LT(rig.Position().x, 9.5f);
    Run(180);
    // The hero's place plus the offset gives x 10 and z -4, while the height stays the rig's own 8
    // and not the hero's 2.
    EXPECT_LT(Engine::Distance(rig.Position(), {10, 8, -4}), 0.01f);

    camera.Shake();
    Run(2);
    // The shake moves the lens within the rig, so it does not disturb the following.
    EXPECT_GT(Engine::Length(lens.LocalPosition()), 0);
    Run(30);
    EXPECT_EQ(lens.LocalPosition(), Vec3(0));

    events->Invoke(this, OnMapStartEventArgs{1});
    // The start of a map puts the rig back where it stood before it followed anyone.
    EXPECT_EQ(rig.Position(), Vec3(0, 8, 0));
}
