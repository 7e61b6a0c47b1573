/*
 * Checks the camera's path through a map and the loading sequence that prepares it. Most tests set
 * the config, run a frame or load the map, then send map events and compare the target's position
 * after a number of frames. The last test leaves the camera alone and drives a SequenceLoader with
 * steps that log their numbers.
 */
#include "engine/visual/Display.h"
#include "game/core/CoroutinesHandler.h"
#include "tests/game/core/CameraRun.h"

using namespace Tovak;
using Engine::Vec3;

using CameraTest = Test::CameraRun;

TEST_F(CameraTest, WaitsAtTheStartPointPansToTheHeroAndFollows)
{
    config->StartFocusDelay = 0.5f;
    config->MuteY = true;
    config->CameraTargetPanSpeed = 10;
    config->panningSpeedCurve = Engine::Curve({{0, 1}, {1, 1}});
    // Of the two start points the first one counts: the target is expected at the origin and not
    // at (9, 9, 9).
    world.AddObject("Start").AddComponent<CameraStartPoint>().GetTransform().SetPosition({0, 0, 0});
    world.AddObject("Later").AddComponent<CameraStartPoint>().GetTransform().SetPosition({9, 9, 9});
    Run(1);
    LoadMap();
    EXPECT_EQ(TargetPosition(), Vec3(0));
    EXPECT_EQ(virtualCamera.GetTransform().Position(), Vec3(0, 10, 0)); // jumped along

    events->Invoke(this, OnMapStartEventArgs{1});
    // These frames end within the half second of StartFocusDelay, so the target has not moved yet.
    Run(25);
    EXPECT_EQ(TargetPosition(), Vec3(0));
    // The first few of these frames use up the delay. The rest pan at 10 units a second, which
    // covers about 5 of the 10 units to the hero.
    Run(36); // half a second of panning
    EXPECT_NEAR(TargetPosition().x, 5, 0.4);
    EXPECT_EQ(virtualCamera.damping.x, config->CameraPanDamping);
    Run(60);
    // MuteY keeps y at 0 although the hero stands at height 2. The normal damping returns once the
    // pan is over.
    EXPECT_EQ(TargetPosition(), Vec3(10, 0, 0));
    EXPECT_EQ(virtualCamera.damping.x, config->CameraDamping);

    service->EnableBossMapCameraOffset(true);
    Run(1);
    EXPECT_EQ(TargetPosition(), Vec3(10, 0, -3));
    // Starting play takes the boss offset off again, so z goes from -3 back to 0.
    events->Invoke(this, OnMapStarPlayEventArgs{true});
    Run(1);
    EXPECT_EQ(TargetPosition(), Vec3(10, 0, 0));
    events->Invoke(this, OnMapAboutToExit{});
    // After the exit event the target stays where it is, even though the hero moves.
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
    // Cuts the pan short: one frame later the target is on the hero, at full height since MuteY is
    // not set here.
    events->Invoke(this, OnMapStarPlayEventArgs{false});
    Run(1);
    EXPECT_EQ(TargetPosition(), hero.Position());
}

TEST_F(CameraTest, LeansFromTheBordersTowardsTheMiddle)
{
    config->LeanToMiddle = 0.5f;
    config->LeanFrom = {6, 4};
    Run(1);
    service->FollowAs(*config);
    // Beyond 6 in x or 4 in z, half of the excess is taken back. For (-10, 0, 10) the excess is 4
    // and 6, giving (-8, 0, 7). At (10, 0, -10) only x leans, as negative z is left as it is.
    for (const auto& [there, seen] : {std::pair(Vec3(0), Vec3(0)),
                                      {{6, 0, 4}, {6, 0, 4}},
                                      {{-10, 0, 10}, {-8, 0, 7}},
                                      {{10, 0, -10}, {8, 0, -10}}}) {
        hero.SetPosition(there);
        // Places the target at once, before any frame; the frame after it must not shift the
        // result.
        service->ActivateCameraTarget(true);
        EXPECT_EQ(TargetPosition(), seen);
        Run(1);
        EXPECT_EQ(TargetPosition(), seen);
    }
}

TEST_F(CameraTest, ExplosionsShake)
{
    auto& impulses = world.System<Engine::CameraImpulses>();
    // An impulse of 0 must leave no offset at all, whereas 2 must leave some.
    service->PlayImpulse(hero, 0);
    Run(3);
    EXPECT_EQ(impulses.OffsetAt(hero.Position()), Vec3(0));
    service->PlayImpulse(hero, 2);
    Run(3);
    EXPECT_NE(impulses.OffsetAt(hero.Position()), Vec3(0));
}

TEST_F(CameraTest, LoadingStepsRunInTheOrderOfTheirKeys)
{
    // Static so that the local struct below can use it, and therefore cleared at the start of each
    // run.
    static std::vector<int> ran;
    ran.clear();
    const auto step = [](int number) -> SequenceLoader::Step {
        struct Wait
        {
            // The number is a parameter, so the coroutine keeps its own copy. A coroutine lambda
            // would read its capture from the lambda object, which may be gone when it resumes.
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
    // Steps run by ascending key, and equal keys keep the order of adding: 0 runs 1, 10 runs 2
    // then 3, and 400 runs 4.
    for (const auto& [order, number] : {std::pair(400, 4), {10, 2}, {10, 3}, {0, 1}})
        loader.AddEnumerator(step(number), order);
    loader.Start();
    loader.AddEnumerator(step(9), 0); // too late
    Run(2);
    // Unlike a step, a finish action may still be added while the sequence runs.
    loader.AddOnFinishAction([] { ran.push_back(5); });
    Run(12);
    EXPECT_THAT(ran, testing::ElementsAre(1, 2, 3, 4, 5));
    loader.Start();
    // Aborting right after the restart stops the steps and the finish action alike, so the log
    // keeps its five entries.
    loader.AbortSequence();
    Run(12);
    EXPECT_EQ(ran.size(), 5u);
}
