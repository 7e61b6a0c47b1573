#include "engine/scene/World.h"
#include "engine/visual/Camera.h"
#include "engine/visual/CameraImpulses.h"
#include "engine/visual/Display.h"
#include "engine/visual/Material.h"
#include "engine/visual/Mesh.h"
#include "engine/visual/Model.h"
#include "engine/visual/Particles.h"
#include "engine/visual/RenderTexture.h"
#include "engine/visual/VirtualCamera.h"
#include "engine/visual/Visuals.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace {

struct VisualTest : testing::Test
{
    World world;

    void Frames(int count)
    {
        for (int i = 0; i < count; ++i)
            world.Frame();
    }
};

void ExpectNear(Vec3 a, Vec3 b, float tolerance = 0.01f)
{
    EXPECT_LT(Distance(a, b), tolerance) << a.x << ' ' << a.y << ' ' << a.z;
}

} // namespace

TEST_F(VisualTest, ACameraFindsPointsOnTheScreenAndBack)
{
    world.System<Display>().SetSize({2000, 1000});
    SceneObject& eye = world.AddObject("Eye");
    eye.SetLocalPosition({3, 10, -8});
    eye.LookAt({3, 0, 0});
    auto& camera = eye.AddComponent<Camera>();
    const Vec3 middle = camera.WorldToScreen({3, 0, 0});
    ExpectNear({middle.x, middle.y, 0}, {1000, 500, 0});
    EXPECT_GT(camera.WorldToScreen({4, 0, 0}).x, 1000);
    EXPECT_GT(camera.WorldToScreen({3, 0, 1}).y, 500) << "farther on the ground is higher up";
    EXPECT_LT(camera.WorldToScreen({3, 20, -16}).z, 0) << "behind the camera";
    const Vec3 point(1.5f, 0, 2);
    ExpectNear(camera.ScreenToGround(Vec2(camera.WorldToScreen(point))), point);

    camera.viewport = {0.5f, 0, 0.5f, 1};
    EXPECT_FLOAT_EQ(camera.Aspect(), 1);
    EXPECT_NEAR(camera.WorldToScreen({3, 0, 0}).x, 1500, 0.1f);
    camera.target = std::make_shared<RenderTexture>(300, 100);
    EXPECT_FLOAT_EQ(camera.Aspect(), 1.5f);
    EXPECT_EQ(Camera::Main(), nullptr) << "one that draws into a texture shows nothing on the screen";
}

TEST_F(VisualTest, TheFollowingCameraCatchesUpWarpsAndShakes)
{
    SceneObject &target = world.AddObject("Target"), &lens = world.AddObject("Lens");
    auto& camera = world.AddObject("Follower").AddComponent<VirtualCamera>();
    camera.follow = target;
    camera.camera = lens;
    camera.offset = {0, 5, -5};
    camera.SetDamping(1);
    Frames(1);
    ExpectNear(lens.Position(), {0, 5, -5});

    target.SetLocalPosition({10, 0, 0});
    Frames(30);
    EXPECT_NEAR(lens.Position().x, 9, 0.1f) << "a tenth of the way is left after half the time";
    Frames(30);
    EXPECT_NEAR(lens.Position().x, 9.9f, 0.02f);

    target.SetLocalPosition({110, 0, 0});
    camera.OnTargetMoved(&target, {100, 0, 0});
    Frames(1);
    EXPECT_NEAR(lens.Position().x, 109.9f, 0.05f);

    auto& impulses = world.System<CameraImpulses>();
    ImpulseDefinition shock;
    impulses.Play(shock, {110, 0, 0}, {0, 2, 0});
    impulses.Play(shock, {500, 0, 0}, {0, 100, 0}); // too far away
    Frames(1);
    EXPECT_GT(lens.Position().y, 5.5f);
    EXPECT_LT(lens.Position().y, 7.1f);
    Frames(60);
    EXPECT_NEAR(lens.Position().y, 5, 0.01f);
}

TEST_F(VisualTest, ParticlesKeepTheirTimeWithoutAWindow)
{
    SceneObject& object = world.AddObject("Burst");
    auto& particles = object.AddComponent<Particles>();
    particles.duration = 0.5f;
    particles.lifetime = {0.2f, 0.5f};
    auto& child = object.AddChild("Smoke").AddComponent<Particles>();
    child.looping = true;
    EXPECT_TRUE(particles.IsPlaying()) << "it plays when it appears";
    Frames(45);
    EXPECT_FALSE(particles.IsEmitting());
    EXPECT_TRUE(particles.IsPlaying()) << "the last ones still fly";
    Frames(20);
    EXPECT_FALSE(particles.IsPlaying());
    EXPECT_TRUE(particles.IsPlaying(true)) << "the child goes on";
    particles.Stop();
    particles.Clear();
    EXPECT_FALSE(particles.IsPlaying(true));
    particles.Restart();
    EXPECT_TRUE(child.IsEmitting());
    object.SetActive(false);
    EXPECT_FALSE(particles.IsPlaying(true));
    particles.Play();
    EXPECT_FALSE(particles.IsPlaying(true)) << "what is switched off cannot play";
}

TEST_F(VisualTest, AModelWearsMeshesAndMaterials)
{
    SceneObject& figure = world.AddObject("Figure");
    SceneObject& head = figure.AddChild("Head");
    head.SetLocalPosition({0, 2, 0});
    figure.SetLocalScale(Vec3(2));
    auto& model = figure.AddComponent<Model>();
    const auto body = [](Vec3 size) {
        auto mesh = std::make_shared<Mesh>();
        Form form;
        form.size = size;
        form.paint = "skin";
        form.color = {1, 0, 0, 1};
        mesh->parts = {{"Head", {form}}, {"", {form, form}}};
        return mesh;
    };
    auto paint = std::make_shared<Material>();
    paint->colors = {{"skin", {0, 1, 0, 1}}};

    model.SetMesh(body(Vec3(1)));
    const VisualList<Solid>& seen = world.System<Visuals>().All<Solid>();
    ASSERT_EQ(seen.size(), 3u);
    ExpectNear(model.Size(), {2, 6, 2});
    model.SetMaterial(paint);
    EXPECT_EQ(head.Find<Solid>()->GetForm().color, (Color{0, 1, 0, 1}));
    model.SetMaterial(nullptr);
    EXPECT_EQ(head.Find<Solid>()->GetForm().color, (Color{1, 0, 0, 1}));
    model.SetMesh(body(Vec3(2)));
    EXPECT_EQ(seen.size(), 3u) << "the old body is gone";

    SceneObject& hat = head.AddChild("Hat");
    hat.AddComponent<Solid>();
    auto& ownModel = hat.AddComponent<Model>();
    ownModel.SetEnabled(false);
    EXPECT_FALSE(hat.Find<Solid>()->GetLook().visible);
    model.SetFlash({1, 1, 1, 0.5f});
    EXPECT_FLOAT_EQ(head.Find<Solid>()->GetLook().flash.a, 0.5f);
    EXPECT_FALSE(hat.Find<Solid>()->GetLook().visible) << "a model rules over its own solids alone";
    model.SetEnabled(false);
    EXPECT_FALSE(head.Find<Solid>()->GetLook().visible);
}

TEST_F(VisualTest, AHeldModelIsDrawnWhereItStoodAWhile)
{
    SceneObject& figure = world.AddObject("Figure");
    auto& model = figure.AddComponent<Model>();
    SceneObject& hand = figure.AddChild("Hand");
    const auto& glove = hand.AddComponent<Solid>();
    model.HoldStill(0.05f);
    hand.SetPosition({0, 3, 0});
    Frames(2);
    ExpectNear(glove.DrawnPlace().position, Vec3(0));
    ExpectNear(hand.Position(), {0, 3, 0});
    Frames(2);
    ExpectNear(glove.DrawnPlace().position, {0, 3, 0});
}
