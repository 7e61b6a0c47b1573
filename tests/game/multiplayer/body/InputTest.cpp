/*
 * Feeds stick positions and presses into NetworkInputPropagator and checks the
 * NetworkInputContainer it hands over when the runner asks for input. A fake input service takes
 * the place of the joysticks: the tests set its move field and fire its events. Frame and Tick are
 * called separately, so a test decides how many frames lie between two ticks. That is what the
 * averaging of the stick and the holding back of presses depend on.
 */
#include "engine/net/Runner.h"
#include "engine/scene/World.h"
#include "game/core/ServiceProvider.h"
#include "game/core/input/IInputService.h"
#include "game/multiplayer/avatar/body/NetworkInputPropagator.h"

#include <gtest/gtest.h>

using namespace Engine;
using namespace Tovak;

namespace {

struct Sticks : IInputService
{
    Vec2 move{0};
    Event<const AttackInputArgs&> attack, heavy, hold, heavyHold;
    Event<Vec3> dash;
    float GetVerticalAxis() const override { return move.y; }
    float GetHorizontalAxis() const override { return move.x; }
    bool IsDash() const override { return false; }
    Vec3 DashVector() const override { return Vec3(0); }
    Vec3 InputVector() const override { return Vec3(0); }
    bool IsAttack() const override { return false; }
    // Differs from every aim the tests send through the events, so it can be recognised when it
    // turns up in attackVector.
    AttackInputArgs Pointed() const override { return {0, -1}; }
    Event<const AttackInputArgs&>& OnAttackInput() override { return attack; }
    Event<Vec3>& OnDashInput() override { return dash; }
    Event<const AttackInputArgs&>& OnHeavyAttack() override { return heavy; }
    Event<const AttackInputArgs&>& OnHoldDownAttackJoystick() override { return hold; }
    Event<const AttackInputArgs&>& OnHoldDownHeavyAttackJoystick() override { return heavyHold; }
    void RegisterMovementJoystick(JoysticInput&) override {}
    void RegisterAttackJoystick(AttackJoystickInput&) override {}
};

class NetworkInputTest : public testing::Test
{
protected:
    NetworkInputTest()
    {
        ServiceProvider::AddOrReplaceService<IInputService>(sticks);
        propagator.SetNetworkRunner(runner);
        propagator.Init();
    }
    // The stick is moved before BeforeFrame, so the new position is the one this frame
    // contributes.
    void Frame(Vec2 move)
    {
        world.Frame();
        sticks->move = move;
        propagator.BeforeFrame();
    }
    // BeforeTick comes before the runner's question. Each call reads from a fresh NetworkInput, so
    // a value that shows up in two ticks was kept by the propagator itself.
    NetworkInputContainer Tick()
    {
        NetworkInput input;
        propagator.BeforeTick();
        runner.InputWanted(input);
        return input.Get<NetworkInputContainer>();
    }

    World world;
    // Stands right after the world: it is in force when the members below add their objects, and
    // it is destroyed before the world is.
    World::Inside inside{world};
    std::shared_ptr<Sticks> sticks = std::make_shared<Sticks>();
    Runner& runner = world.AddObject("Runner").AddComponent<Runner>();
    NetworkInputPropagator& propagator = world.AddObject("Input").AddComponent<NetworkInputPropagator>();
};

TEST_F(NetworkInputTest, TheStickIsAveragedOverTheTimeBetweenTicks)
{
    Frame({1, 0});
    Frame({0, 0});
    EXPECT_EQ(Tick().moveVector, Vec2(0.5f, 0));
    EXPECT_EQ(Tick().moveVector, Vec2(0.5f, 0)) << "a second tick in one frame";
    // The average starts anew after a tick: 1 alone gives 1, where all three frames together would
    // give 2/3.
    Frame({1, 0});
    EXPECT_EQ(Tick().moveVector, Vec2(1, 0));
}

TEST_F(NetworkInputTest, EachPressReachesOneTickAndARollWaitsForTheBlow)
{
    propagator.Init(); // twice is once
    Frame({0, 0});
    propagator.OnWeaponButton(3);
    propagator.OnSkillButton(1);
    sticks->attack({0.25f, -0.5f});
    sticks->dash({0, 0, 1});
    const NetworkInputContainer first = Tick();
    EXPECT_EQ(first.WeaponButton(), 3);
    EXPECT_EQ(first.SkillButton(), 1);
    EXPECT_TRUE(first.IsAttack());
    EXPECT_FALSE(first.IsDash());
    EXPECT_EQ(first.attackVector, Vec2(0.25f, -0.5f));

    Frame({1, 0}); // the roll has the stick to itself
    const NetworkInputContainer second = Tick();
    EXPECT_EQ(second.WeaponButton(), -1);
    EXPECT_EQ(second.SkillButton(), -1);
    EXPECT_FALSE(second.IsAttack());
    EXPECT_TRUE(second.IsDash());
    // The roll's direction (0, 0, 1) arrives as the stick (0, 1): the world's z becomes the
    // stick's y.
    EXPECT_EQ(second.attackVector, Vec2(0, 1));
    EXPECT_EQ(second.moveVector, Vec2(0));
    EXPECT_EQ(Tick().buttonsInput, 0);

    propagator.OnSkillButton(0);
    EXPECT_EQ(Tick().attackVector, Vec2(0, -1)) << "where the mouse points";

    propagator.OnSkillButton(0);
    sticks->attack({1, 0});
    sticks->dash({0, 0, 1});
    // Three presses are still waiting here. After Stop the runner's question stays unanswered, and
    // the next Init must not bring them back.
    propagator.Stop();
    NetworkInput none;
    runner.InputWanted(none);
    EXPECT_FALSE(none.IsGiven());
    propagator.Init();
    EXPECT_EQ(Tick().buttonsInput, 0) << "he pressed that in an earlier life";
}

} // namespace
