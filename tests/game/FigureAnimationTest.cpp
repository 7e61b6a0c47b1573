#include "engine/animation/Animator.h"
#include "engine/content/Content.h"
#include "engine/scene/World.h"
#include "engine/text/Localization.h"
#include "game/core/AnimEventPublisher.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace {

// The authored motions on the authored figures.
class FigureAnimationTest : public testing::Test
{
protected:
    static void SetUpTestSuite() noexcept
    {
        Localization::Load(SOURCE_FOLDER "/content/texts"); // the content names texts
        Content::Load(SOURCE_FOLDER "/content");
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
    const std::vector<const SceneObject*> figures{&human, &dog, stage.FindChild("Box"),
                                                  stage.FindChild("Rays"), &Instantiate("PickUpStand")};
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
