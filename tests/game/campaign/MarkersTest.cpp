/*
 * Runs the markers of a campaign map in a simulated world and checks their positions, movements
 * and absence. Tests publish game events or call a marker directly, let simulated time pass, and
 * then read the scene objects. Trackers are registered before markers are instantiated, and a test
 * that needs further kinds adds them first.
 */
#include "engine/physics/Layer.h"
#include "game/campaign/maps/MapCheck.h"
#include "game/campaign/maps/MapRoot.h"
#include "game/campaign/markers/Cannon.h"
#include "game/campaign/markers/CannonPoint.h"
#include "game/campaign/markers/DockObstacle.h"
#include "game/campaign/markers/FinishPoint.h"
#include "game/campaign/markers/StartPoint.h"
#include "game/campaign/markers/WalkToPoint.h"
#include "game/campaign/markers/WanderPoint.h"
#include "game/core/audio/IAudioService.h"
#include "tests/engine/TempFolder.h"
#include "tests/game/combat/CombatRun.h"

#include <gtest/gtest.h>

using namespace Tovak;
using Engine::Vec3;

namespace {

// Stands in for the audio service and plays nothing. SfxMixerGroup returns a reference, so it
// needs a member to refer to, and that pointer stays null.
struct Silence : IAudioService
{
    std::shared_ptr<Engine::MixerGroup> group;
    const std::shared_ptr<Engine::MixerGroup>& SfxMixerGroup() const override { return group; }
    void FadeClip(std::shared_ptr<Engine::Sound>, bool, float, float) override {}
    void FadeMusicOutIn(float, std::shared_ptr<Engine::Sound>, float) override {}
    void TransitionMusicVolume(float, float, float) override {}
};

struct MarkersTest : testing::Test, Test::CombatRun
{
    // The CombatRun base is already constructed here, so these services replace any of the same
    // type that it registered.
    MarkersTest()
    {
        Track<StartPoint, Cannon, CannonPoint, DockObstacle, DazuFinishPoint, DizFinishPoint>();
        ServiceProvider::AddOrReplaceService<IAudioService>(std::make_shared<Silence>());
    }
    // Registers one tracker per listed type, from left to right. Naming a type again replaces its
    // tracker with a new one.
    template <class... Marker> void Track()
    {
        (ServiceProvider::AddOrReplaceService<ITracker<Marker>>(std::make_shared<Tracker<Marker>>()), ...);
    }
    TempFolder folder;
};

} // namespace

TEST_F(MarkersTest, AStartStandsOnTheGroundBelowIt)
{
    TempFolder folder;
    // The floor's top lies at 9 - 9 - 0.5 + 0.5 = 0. Low hangs at 9 - 8 = 1 and drops onto it,
    // while High at 9 - 7 = 2 is too far up and stays.
    folder.Write("templates/Start.json", R"({"position": [0, 9, 0],
        "components": [{"type": "StartPoint", "points": ["Low", "High"]}], "children": [
        {"name": "Low", "position": [1, -8, 0]}, {"name": "High", "position": [2, -7, 0]},
        {"name": "Floor", "position": [0, -9, 0],
         "components": [{"type": "BoxCollider", "center": [0, -0.5, 0], "size": [9, 1, 9], "walkable": true}]}]})");
    Engine::Content::Load(folder.Path());
    const auto& start = *Engine::Instantiate("Start").Find<StartPoint>();
    Pass(0.1);
    EXPECT_EQ(start.GetStartPosition(0), Vec3(1, 0, 0));
    EXPECT_EQ(start.GetStartPosition(1), Vec3(2, 2, 0)); // more than 1.5 above it
    // There is no third point, so the marker's own position is returned.
    EXPECT_EQ(start.GetStartPosition(2), Vec3(0, 9, 0));
}

TEST_F(MarkersTest, ACannonOpensShutsAimsAndIsReadyAgain)
{
    Engine::Instantiate("Dock");
    world.Frame();
    const Cannon& cannon = *Service<ITracker<Cannon>>().GetFirst();
    const Engine::SceneObject& barrel = *cannon.Object().FindChild("Barrel");
    const Engine::SceneObject& latch = *barrel.FindChild("Latch");
    // These are copies of the resting pose, while barrel and latch keep following the live
    // objects.
    const Engine::Quat shut = latch.LocalRotation(), ahead = barrel.LocalRotation();
    // Gives the angle in degrees between a stored rotation and the current one, whatever the axis.
    // It uses local rotations, so the latch's reading is not changed by the barrel that carries
    // it.
    const auto turned = [](Engine::Quat from, const Engine::SceneObject& part) {
        return glm::degrees(glm::angle(glm::inverse(from) * part.LocalRotation()));
    };

    Publish(OnDizAndDazuStartedMovingToCannonEventArgs());
    Pass(0.7);
    EXPECT_NEAR(turned(shut, latch), 90, 0.1f);
    // The flight first shuts the latch, and the barrel is measured only after a further 1.1
    // seconds.
    Publish(OnDizAndDazuStartedFlyingEventArgs());
    Pass(0.8);
    EXPECT_NEAR(turned(shut, latch), 0, 0.1f);
    Pass(1.1);
    EXPECT_NEAR(turned(ahead, barrel), 35, 0.1f);
    // The angle above has no sign, so this checks the direction: a y of 0.8 is about 53 degrees
    // above the horizon.
    EXPECT_GT((barrel.Rotation() * Engine::Forward).y, 0.8f); // up into the sky
    // No time passes before the checks, so the new start has to restore both parts at once,
    // without an animation.
    Publish(OnMapStarPlayEventArgs{false});
    EXPECT_EQ(barrel.LocalRotation(), ahead);
    EXPECT_EQ(latch.LocalRotation(), shut);
}

TEST_F(MarkersTest, TheWaterOfASubMapLeavesLaterThanItsGroundUnlessItIsBack)
{
    Track<MapRoot>();
    folder.Write("templates/Pond.json", R"({"components": [{"type": "MapRoot", "mapInnerRoot": "Inner"}],
        "children": [{"name": "Inner", "children": [{"name": "Sea", "components": [{"type": "WaterSurface"}]}]}]})");
    Engine::Content::Load(folder.Path());
    auto& pond = *Engine::Instantiate("Pond").Find<MapRoot>();
    const Engine::SceneObject& sea = *pond.Object().FindChild("Inner/Sea");
    // The second argument is the water's delay in seconds. The inner root goes off immediately.
    pond.Enable(false, 1);
    EXPECT_FALSE(pond.MapInnerRoot()->IsActive());
    Pass(0.5);
    EXPECT_TRUE(sea.IsActive());
    // The water was due to leave half a second from now. Waiting 2 seconds shows that coming back
    // cancels that.
    pond.Enable(true, 1);
    Pass(2);
    EXPECT_TRUE(sea.IsActive());
    pond.Enable(false, 1);
    Pass(1.1);
    EXPECT_FALSE(sea.IsActive());
}

TEST_F(MarkersTest, AMapWithoutItsPlacesIsRefused)
{
    Track<MapRoot, WanderPoint, WalkToPoint>();
    Engine::SceneObject& street = Engine::Instantiate("SubMapFrame");
    Engine::SceneObject& arena = Engine::Instantiate("SubMapFrame");
    const std::string fault = MapCheck::FaultOf({street.Find<MapRoot>(), arena.Find<MapRoot>()});
    // The semicolon ends each name, so "no Cannon;" cannot be matched by "no CannonPoint;".
    for (const char* missing : {"no Cannon;", "no CannonPoint;", "no DazuFinishPoint;", "no DizFinishPoint;",
                                "no spawner of enemies;", "no BossSpawnPoint;", "no SubMapInfo;"})
        EXPECT_NE(fault.find(missing), std::string::npos) << missing;
    // The frames do not lack a start, so the report must not mention one.
    EXPECT_EQ(fault.find("StartPoint;"), std::string::npos);
}
