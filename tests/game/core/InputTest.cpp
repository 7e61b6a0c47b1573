#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Ui.h"
#include "engine/visual/Camera.h"
#include "engine/visual/Display.h"
#include "game/combat/aim/MouseAim.h"
#include "game/core/EventAggregator.h"
#include "game/core/ServiceProvider.h"
#include "game/core/camera/CameraTarget.h"
#include "game/core/input/AttackJoystickInput.h"
#include "game/core/input/JoysticInput.h"
#include "game/core/input/Joystick.h"
#include "game/core/input/JoystickPackInputService.h"
#include "game/core/input/PlayerInputManager.h"

#include <gmock/gmock.h>

using namespace Tovak;
using Engine::Vec2;
using testing::ElementsAre;

namespace {

// Hears what the sticks say in each frame.
struct Ear : Engine::Component
{
    void OnEnabled() override
    {
        auto& input = Service<IInputService>();
        input.OnAttackInput().Add(this, &Ear::OnAttack);
        input.OnDashInput().Add(this, &Ear::OnDash);
    }
    void OnUpdate() override
    {
        auto& input = Service<IInputService>();
        attackFrames += input.IsAttack();
        dashFrames += input.IsDash();
        move = input.InputVector();
    }
    void OnAttack(const AttackInputArgs& aim) { aims.push_back({aim.Horizontal, aim.Vertical}); }
    void OnDash(Engine::Vec3 direction) { dashes.push_back(direction); }

    int attackFrames = 0, dashFrames = 0;
    Engine::Vec3 move{0};
    std::vector<Vec2> aims;
    std::vector<Engine::Vec3> dashes;
};

// Two sticks of 200 pixels, each in the middle of its half of the screen.
struct InputTest : testing::Test
{
    InputTest()
    {
        world.System<Engine::Ui>();
        world.System<Engine::Display>().SetSize({1920, 1080});
        ServiceProvider::AddOrReplaceService<IEventAggregator>(events);
        ServiceProvider::AddOrReplaceService<IInputService>(std::make_shared<JoystickPackInputService>());
        const Engine::World::Building building(world);
        Engine::SceneObject& canvas = world.AddScene("Main").AddObject("Canvas");
        canvas.AddComponent<Engine::Canvas>();
        movement = &Half(canvas, 0).AddComponent<JoysticInput>();
        movement->joystick = movement->Object().FindInChildren<Joystick>();
        aim = &Half(canvas, 960).AddComponent<AttackJoystickInput>();
        aim->joystick = aim->Object().FindInChildren<Joystick>();
        ear = &world.AddObject("Ear").AddComponent<Ear>();
        player = &world.AddObject("Hero").AddComponent<PlayerInputManager>();
    }
    void SetUp() override { world.Frame(); }

    static Engine::SceneObject& Half(Engine::SceneObject& canvas, float left)
    {
        Engine::SceneObject& area = canvas.AddChild("Area");
        auto& rect = area.AddComponent<Engine::Rect>();
        rect.SetAnchor(Engine::Anchor::BottomLeft);
        rect.SetSize({960, 1080});
        rect.SetAnchoredPosition({left, 0});
        area.AddComponent<Engine::Image>();
        Engine::SceneObject& stick = area.AddChild("Stick");
        stick.AddComponent<Engine::Rect>().SetSize({200, 200});
        stick.AddComponent<Engine::CanvasGroup>();
        stick.AddComponent<Joystick>();
        return area;
    }

    void Touch(Engine::TouchPhase phase, Vec2 position, int frames = 1)
    {
        world.System<Engine::Input>().Add({1, phase, position});
        Run(frames);
    }
    void Run(int frames)
    {
        for (int i = 0; i < frames; ++i)
            world.Frame();
    }

    static constexpr auto Down = Engine::TouchPhase::Down, Move = Engine::TouchPhase::Move,
                          Up = Engine::TouchPhase::Up;
    Engine::World world;
    std::shared_ptr<EventAggregator> events = std::make_shared<EventAggregator>();
    JoysticInput* movement;
    AttackJoystickInput* aim;
    Ear* ear;
    PlayerInputManager* player;
};

} // namespace

TEST_F(InputTest, TapsAndHoldingStillAttackAndOnlyFlicksDash)
{
    Touch(Down, {400, 500}, 3);
    Touch(Up, {400, 500}, 5);
    EXPECT_EQ(ear->attackFrames, 1);

    Touch(Down, {400, 500}, 3 * 13 + 2); // three times the delay
    EXPECT_EQ(ear->attackFrames, 4);
    Touch(Up, {400, 500}, 20);
    EXPECT_TRUE(ear->dashes.empty());

    Touch(Down, {400, 500});
    Touch(Move, {400, 590});
    Touch(Up, {400, 590}, 5);
    ASSERT_EQ(ear->dashes.size(), 1u);
    EXPECT_NEAR(ear->dashes[0].z, 0.9, 0.001);
    EXPECT_EQ(ear->dashFrames, 1);

    Touch(Down, {400, 500});
    Touch(Move, {400, 590}, 30); // rests at the edge
    Touch(Up, {400, 590}, 5);
    EXPECT_EQ(ear->dashes.size(), 1u);
    EXPECT_EQ(ear->attackFrames, 4);
}

TEST_F(InputTest, TheStickComesToTheFingerAndIsDeadBetweenSubMaps)
{
    const Vec2 rest = movement->joystick->Find<Engine::Rect>()->AnchoredPosition();
    Touch(Down, {100, 100});
    Touch(Move, {180, 100});
    EXPECT_EQ(ear->move, Engine::Vec3(0)); // the first moments don't move
    Run(5);
    EXPECT_NEAR(ear->move.x, 0.8, 0.001);

    events->Invoke(this, OnSubMapExit{false});
    Touch(Move, {20, 100}, 3);
    EXPECT_EQ(ear->move, Engine::Vec3(0));
    Touch(Up, {20, 100}, 3);
    EXPECT_TRUE(ear->dashes.empty());
    EXPECT_EQ(ear->attackFrames, 0);
    EXPECT_EQ(movement->joystick->Find<Engine::Rect>()->AnchoredPosition(), rest);

    movement->joystick->takesKeys = true;
    Touch(Down, {100, 100});
    events->Invoke(this, OnSubMapExit{false});
    events->Invoke(this, OnMapStarPlayEventArgs{false});
    Touch(Move, {180, 100}, 5);
    EXPECT_NEAR(ear->move.x, 0.8, 0.001) << "the finger was held through the pause";
    Touch(Up, {180, 100});
    Touch(Down, {100, 100});
    Touch(Move, {180, 100}, 5);
    EXPECT_NEAR(ear->move.x, 0.8, 0.001);
    movement->Object().SetActive(false); // a screen covers the sticks
    movement->Object().SetActive(true);
    Run(2);
    EXPECT_EQ(ear->move, Engine::Vec3(0));
}

TEST_F(InputTest, SticksHiddenBeforeTheirFirstFrameComeBackToTheirPlace)
{
    Engine::SceneObject& area = Half(*movement->Object().Parent(), 0);
    auto& plate = *area.FindInChildren<Joystick>()->Find<Engine::Rect>();
    plate.SetAnchoredPosition({70, 30});
    area.AddComponent<JoysticInput>().joystick = plate.Find<Joystick>();
    area.SetActive(false);
    area.SetActive(true);
    Run(2);
    EXPECT_EQ(plate.AnchoredPosition(), Vec2(70, 30));
}

TEST_F(InputTest, LettingGoOfTheAimAttacksUnlessItCameBack)
{
    const struct
    {
        std::vector<Vec2> path;
        bool exits;
        std::vector<Vec2> aims;
    } cases[] = {
        {{}, false, {{0, 0}}},
        {{{1550, 500}}, false, {{0.5f, 0}}},
        {{{1550, 500}, {1505, 500}}, false, {}}, // out of the middle and back
        {{{1505, 500}}, false, {{0, 0}}},        // never out of it
        {{{1550, 500}}, true, {}},               // the sub-map ends under the finger
    };
    for (const auto& c : cases) {
        ear->aims.clear();
        Touch(Down, {1500, 500});
        for (const Vec2 place : c.path)
            Touch(Move, place);
        if (c.exits)
            events->Invoke(this, OnSubMapExit{false});
        Touch(Up, c.path.empty() ? Vec2(1500, 500) : c.path.back(), 2);
        EXPECT_EQ(ear->aims, c.aims) << &c - cases;
    }
}

TEST_F(InputTest, KeysWalkAndDashAndTheMouseAims)
{
    using Engine::Key;
    auto& input = world.System<Engine::Input>();
    movement->joystick->takesKeys = true;
    input.AddKey(Key::Space, true); // which way?
    Run(1);
    input.AddKey(Key::Space, false);
    input.AddKey(Key::D, true);
    Run(2);
    EXPECT_EQ(ear->move, Engine::Vec3(1, 0, 0));
    input.AddKey(Key::D, false);
    input.AddKey(Key::Space, true);
    Run(3);
    EXPECT_THAT(ear->dashes, ElementsAre(Engine::Vec3(1, 0, 0)));
    EXPECT_EQ(ear->dashFrames, 1);

    // From above, with the hero in the middle of the picture.
    auto& eye = world.AddObject("Camera").AddComponent<Engine::Camera>();
    eye.GetTransform().SetPosition({0, 21, 0});
    eye.GetTransform().SetRotation(Engine::FromEuler({90, 0, 0}));
    world.AddObject("Target").AddComponent<CameraTarget>().Init(player->Object());
    aim->Object().AddComponent<MouseAim>();
    Run(1);
    const struct
    {
        Vec2 pointer, aim;
    } cases[] = {{{1500, 540}, {1, 0}}, {{960, 100}, {0, -1}}, {{965, 540}, {0, 0}}};
    for (const auto& c : cases) {
        input.SetPointerPosition(c.pointer);
        input.AddKey(Key::RightMouse, true);
        Run(3);
        input.AddKey(Key::RightMouse, false);
        Run(2);
        ASSERT_FALSE(ear->aims.empty());
        EXPECT_NEAR(ear->aims.back().x, c.aim.x, 0.001);
        EXPECT_NEAR(ear->aims.back().y, c.aim.y, 0.001);
    }
    input.AddKey(Key::F, true);
    Run(2);
    events->Invoke(this, OnSubMapExit{false});
    input.AddKey(Key::F, false);
    Run(2);
    EXPECT_EQ(ear->aims.size(), 3u);
}

TEST_F(InputTest, WithKeysTheSticksFadeAndLeaveTheMouseTheirSurroundings)
{
    auto& input = world.System<Engine::Input>();
    const auto press = [&](int finger, Vec2 place) {
        input.Add({finger, Down, place});
        Run(1);
        const bool isTaken = static_cast<bool>(world.System<Engine::Ui>().Fingers().front()->over);
        input.Add({finger, Up, place});
        Run(1);
        return isTaken;
    };
    const auto shown = [&] { return movement->joystick->Find<Engine::CanvasGroup>()->Alpha(); };
    EXPECT_TRUE(press(1, {100, 100}));
    EXPECT_EQ(shown(), movement->transparencyInactive);
    EXPECT_FALSE(press(0, {100, 100}));
    EXPECT_TRUE(press(0, {480, 540}));
    EXPECT_TRUE(press(1, {100, 100}));
    input.AddKey(Engine::Key::Escape, true); // a phone's way back
    Run(1);
    EXPECT_EQ(shown(), movement->transparencyInactive);
    input.AddKey(Engine::Key::D, true);
    Run(1);
    EXPECT_LT(shown(), 0.1f);
    EXPECT_FALSE(press(0, {480, 540})) << "who runs by keys strikes there";
}

TEST_F(InputTest, TheHeroGetsOneSnapshotAFrame)
{
    auto& service = Service<IInputService>();
    player->OnWeaponButton(1); // not active yet
    player->Activate(true);
    service.OnAttackInput()({0.1f, 0});
    service.OnAttackInput()({0.2f, 0});
    player->OnSkillButton(0);
    Run(1);
    EXPECT_TRUE(player->Input().IsAttack);
    EXPECT_EQ(player->Input().AttackInput, (AttackInputArgs{0.2f, 0}));
    EXPECT_EQ(player->Input().WeaponButton, -1);
    EXPECT_EQ(player->Input().SkillButton, 0);
    Run(1);
    EXPECT_FALSE(player->Input().IsAttack);
    EXPECT_EQ(player->Input().SkillButton, -1);

    service.OnAttackInput()({1, 0});
    player->Activate(false);
    player->Activate(true);
    Run(1);
    EXPECT_FALSE(player->Input().IsAttack);
}
