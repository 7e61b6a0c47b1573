#include "engine/animation/Animator.h"
#include "engine/animation/ClipCall.h"
#include "engine/content/Content.h"
#include "engine/scene/World.h"
#include "engine/text/Localization.h"
#include "game/core/AnimEventPublisher.h"
#include "tests/common/SourceFolder.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace {

// The authored motions on the authored figures.
class FigureAnimationTest : public testing::Test
{
protected:
    static void SetUpTestSuite() noexcept
    {
        Localization::Load(SourceFolder() + "/content/texts"); // the content names texts
        Content::Load(SourceFolder() + "/content");
    }
    static void TearDownTestSuite() { Content::Unload(); }

    Animator& Figure(const char* figure, const char* controller)
    {
        auto& animator = Instantiate(figure).AddComponent<Animator>();
        animator.SetController(Content::Get<AnimatorController>(controller));
        return animator;
    }
    void Frames(int count)
    {
        for (int i = 0; i < count; ++i)
            world.Frame();
    }
    World world;
};

TEST_F(FigureAnimationTest, EveryClipMovesPartsThatFiguresHave)
{
    const SceneObject& human = Instantiate("Humanoid");
    const SceneObject& dog = Instantiate("Quadruped");
    const SceneObject& stage = Instantiate("CeremonyStage"); // of the boxes, with figures of its own
    const std::vector<const SceneObject*> figures{&human,
                                                  &dog,
                                                  stage.FindChild("Box"),
                                                  stage.FindChild("Rays"),
                                                  &Instantiate("PickUpStand"),
                                                  &Instantiate("Balloon")};
    for (const auto& clip : Content::All<Clip>())
        for (const auto& [path, track] : clip->tracks)
            EXPECT_TRUE(std::any_of(figures.begin(), figures.end(),
                                    [&path](const SceneObject* figure) { return figure->FindChild(path); }))
                << clip->Name() << " " << path;
}

TEST_F(FigureAnimationTest, TheHeroFightsWithWhatHeHolds)
{
    Animator& hero = Figure("Dazu", "HeroAnimator");
    for (const char* weapon : {"HeroAnimator", "HeroAnimator_Melee"}) {
        hero.SetController(Content::Get<AnimatorController>(weapon));
        for (int combo = 0; combo < 4; ++combo) {
            hero.SetInt("Combo", combo);
            hero.SetTrigger("Attack");
            Frames(2);
            EXPECT_TRUE(hero.IsInState("Attack_" + std::to_string(combo + 1)));
        }
    }
    Frames(60);
    EXPECT_TRUE(hero.IsInState("Locomotion"));

    hero.SetController(Content::Get<AnimatorController>("HeroAnimator_Rifle"));
    hero.SetBool("Ranged", true);
    hero.SetTrigger("Attack");
    Frames(2);
    EXPECT_TRUE(hero.IsInState("Shoot"));
    EXPECT_TRUE(hero.IsInState("ShotOnTheRun", 3));

    hero.SetTrigger("IsDash");
    Frames(2);
    EXPECT_TRUE(hero.IsInState("Dash"));
    hero.SetTrigger("Death");
    Frames(2);
    hero.SetTrigger("Attack");
    Frames(120);
    EXPECT_TRUE(hero.IsInState("Death"));
    EXPECT_LT(hero.Object().FindChild("Hips/Torso/Head")->Position().y, 0.3f); // he lies
}

// Whoever fights waits for these: without one of them a boss would stand in its attack for ever.
TEST_F(FigureAnimationTest, AttacksTellTheirHitAndTheirEnd)
{
    struct Fighter : Component
    {
        std::string heard;
        void Normal() { heard += "normal "; }
        void Heavy() { heard += "heavy "; }
        void Attack() { heard += "hit "; }
        void Charged() { heard += "charged "; }
    };
    static const ClipCall<Fighter> normal("OnApplyNormalAttack", &Fighter::Normal);
    static const ClipCall<Fighter> heavy("OnApplyHeavyAttack", &Fighter::Heavy);
    static const ClipCall<Fighter> attack("OnApplyAttack", &Fighter::Attack);
    static const ClipCall<Fighter> charged("OnChargeFinish", &Fighter::Charged);
    const struct
    {
        const char *figure, *controller;
        std::vector<std::pair<float, std::string>> triggers; // after so many seconds
        std::string heard; // clip calls, ends that come near (~) and states that are left (/)
    } cases[] = {
        {"Thief", "EnemyAnimator", {{0, "Attack"}}, "hit ~Attack /Attack "},
        {"Bear", "EnemyAnimator_Heavy", {{0, "Attack"}}, "hit ~Attack /Attack "},
        {"Clown", "EnemyAnimator_Shooter", {{0, "Attack"}}, "hit ~Attack /Attack "},
        {"Chicken", "ChickenAnimator", {{0, "Charge"}}, "charged "},
        {"Barbarian", "BarbarianAnimator", {{0, "Attack"}}, "normal ~Attack_Melee /Attack_Melee "},
        {"Barbarian",
         "BarbarianAnimator",
         {{0, "HeavyAttack"}},
         "~Attack_Smash /Attack_Smash heavy ~Heavy_Attack /Heavy_Attack "},
        {"Barbarian",
         "BarbarianAnimator",
         {{0, "Whirlwind"}, {4, "ExitWhirlwind"}},
         "~Attack_Area /Attack_Area "},
        {"Barbarian", "BarbarianAnimator", {{0, "LogThrow"}, {3, "LogPickUp"}}, "~Pick_Up_Log /Pick_Up_Log "},
        {"Barbarian", "BarbarianAnimator", {{0, "Charge"}, {2, "ExitCharge"}, {2.2f, "HardExitCharge"}}, ""},
        {"Chester", "ChesterAnimator", {{0, "Teleport"}, {1.5f, "Spin"}}, "normal "},
        {"Chester", "ChesterAnimator", {{0, "SingleBalloon"}, {2, "MassBalloons"}}, ""},
        {"Gangster", "GangsterAnimator", {{0, "Attack"}}, "normal ~Attack_Ranged /Attack_Ranged "},
        {"Gangster", "GangsterAnimator", {{0, "HeavyAttack"}}, "heavy ~Heavy_Attack /Heavy_Attack "},
        {"Rooster", "RoosterAnimator", {{0, "Attack"}}, "normal ~Attack_Melee /Attack_Melee "},
        {"Rooster", "RoosterAnimator", {{0, "PingPong"}, {4, "ExitPingPong"}, {6, "EggSpawn"}}, ""},
    };
    for (const auto& c : cases) {
        Animator& animator = Figure(c.figure, c.controller);
        auto& fighter = animator.Object().AddComponent<Fighter>();
        for (auto* publisher : animator.Behaviours<Tovak::AnimEventPublisher>()) {
            const std::string name = publisher->Name();
            if (name == "Locomotion")
                continue;
            publisher->OnBeforeExit.Add(&fighter, [&fighter, name] { fighter.heard += "~" + name + " "; });
            publisher->OnExitAction.Add(&fighter, [&fighter, name] { fighter.heard += "/" + name + " "; });
        }
        Frames(5);
        for (int frame = 0; frame < 60 * 10; ++frame) {
            for (const auto& [second, trigger] : c.triggers)
                if (frame == static_cast<int>(second * 60))
                    animator.SetTrigger(trigger);
            world.Frame();
        }
        const std::string name = std::string(c.controller) + ", " + c.triggers.front().second;
        EXPECT_EQ(fighter.heard, c.heard) << name;
        if (std::string_view(c.figure) != "Chicken") {
            EXPECT_TRUE(animator.IsInState("Locomotion")) << name;
        }
        animator.Object().Destroy();
    }
}

TEST_F(FigureAnimationTest, TheDogSaysWhenItHasStoodUp)
{
    Animator& dog = Figure("Diz", "DogAnimator");
    Trackable listener;
    int stoodUp = 0;
    auto* publisher = Tovak::AnimEventPublisher::Find(dog, "Sit_Up");
    ASSERT_TRUE(publisher);
    publisher->OnExitAction.Add(&listener, [&stoodUp] { ++stoodUp; });
    dog.SetBool("Sit", true);
    Frames(60);
    EXPECT_TRUE(dog.IsInState("Sit"));
    dog.SetTrigger("Excited");
    Frames(10);
    EXPECT_TRUE(dog.IsInState("Excited"));
    dog.SetBool("Sit", false);
    Frames(10);
    EXPECT_EQ(stoodUp, 0);
    Frames(30);
    EXPECT_EQ(stoodUp, 1);
    EXPECT_TRUE(dog.IsInState("Locomotion"));
}

} // namespace
