/*
 * Feeds written commands to a Driver and compares its answers, line by line, with what is
 * expected. Play wraps a script in streams and returns whether it ran through. The World is made
 * by the test beforehand and is not passed to the driver, which finds it by itself.
 */
#include "engine/driver/Driver.h"
#include "engine/scene/World.h"

#include <gtest/gtest.h>
#include <sstream>

using namespace Engine;

namespace {

class Walker : public Component
{
public:
    void OnUpdate() override
    {
        // With 60 frames a second, advancing 0.5 seconds makes 30 steps of 0.1, hence the 3 in the
        // script; 4.5 comes after 45.
        GetTransform().SetLocalPosition(GetTransform().LocalPosition() + Vec3(0, 0, 0.1f));
    }
};

bool Play(const std::string& script, std::string& answers)
{
    std::istringstream in(script);
    std::ostringstream out;
    const bool fine = Driver().Run(in, out, true);
    answers = out.str();
    return fine;
}

} // namespace

TEST(Driver, PlaysByWrittenCommands)
{
    World world;
    world.AddScene("Map").AddObject("Big Hero").AddComponent<Walker>();
    std::string answers;
    EXPECT_TRUE(
        Play("# walk\nadvance 0.5\nposition \"Big Hero\"\n= 0 0 3\nuntil position \"Big Hero\" = * 4.5\n",
             answers));
    EXPECT_EQ(answers, "ok\n0 0 3\n0 0 4.5\n");
    EXPECT_FALSE(Play("position Nobody\nadvance 1\n", answers));
    EXPECT_EQ(answers, "line 1: position Nobody: there is no object Nobody\n");
    EXPECT_FALSE(Play("active \"Big Hero\"\n= no\n", answers));
    EXPECT_FALSE(Play("jump\n", answers));
    EXPECT_FALSE(Play("seed x\n", answers));
    EXPECT_EQ(answers, "line 1: seed x: usage: seed NUMBER\n");
}

TEST(Driver, WaitsOnlyWhileTheGameRuns)
{
    World world;
    int frames = 0;
    // Quits in the first frame, so a wait for something that cannot come true must throw instead
    // of going on for ever.
    Driver driver([&] {
        ++frames;
        world.Quit();
    });
    EXPECT_THROW(driver.Do("until active Nobody = yes"), std::runtime_error);
    EXPECT_EQ(frames, 1);
}

TEST(Driver, RefusesToCheatWhereItMustNot)
{
    const World world;
    // Static so that the lambda can use it without a capture; set to 0 separately so that a
    // repeated run starts afresh.
    static int coins;
    coins = 0;
    static const DriverCheat cheat("coins [NUMBER]", "gives coins", [](const auto& arguments) {
        coins += arguments.empty() ? 0 : std::stoi(arguments[0]);
        return std::to_string(coins);
    });
    std::string answers;
    EXPECT_TRUE(Play("coins 5\n= 5\n", answers)) << answers;
    Driver::AllowCheats(false);
    EXPECT_FALSE(Play("coins 5\n", answers)) << answers;
    // Without a number the cheat is still answered while cheats are refused.
    EXPECT_TRUE(Play("coins\n= 5\n", answers)) << answers;
    // The switch is static and would otherwise stay off for later tests.
    Driver::AllowCheats(true);
}
