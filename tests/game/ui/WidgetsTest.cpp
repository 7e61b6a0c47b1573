/*
 * Builds small trees of widgets from JSON, the way content describes them, and tests the
 * interface's building blocks one at a time: greying out, safe areas, lifting above an overlay,
 * pages, a carousel and the combat lessons. Build puts each tree on the canvas of the test, and
 * the finger then works on the result by name. Trees built later lie above earlier ones, which the
 * overlay test relies on.
 */
#include "engine/content/Template.h"
#include "engine/content/TreeBuilder.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "engine/visual/Display.h"
#include "game/ui/framework/carousel/Carousel.h"
#include "game/ui/framework/layout/AvailabilityManager.h"
#include "game/ui/framework/layout/HighLightableObject.h"
#include "game/ui/framework/layout/SafeAreaHelper.h"
#include "game/ui/framework/pages/Page.h"
#include "game/ui/framework/pages/PagesController.h"
#include "game/ui/screens/tutorial/CombatTutorialUIController.h"
#include "tests/game/PartialGame.h"

#include <gtest/gtest.h>

using namespace Engine;
using namespace Tovak;

namespace {

struct WidgetsTest : testing::Test, Test::PartialGame
{
    // As content would.
    SceneObject& Build(const char* tree)
    {
        // Held until the function returns, so that building, connecting and the check for errors
        // all happen inside it.
        const World::Building pause(world);
        TreeBuilder builder("test");
        // Expanded puts in the templates first, so the builder sees a full tree. What goes wrong
        // is collected in the builder and not thrown at once.
        SceneObject& made = builder.Build(Expanded(Json::parse(tree), "test", builder.Errors()),
                                          canvas.GetScene(), &canvas, "");
        // Comes after the whole tree is built, because a name may refer to an object further down:
        // the carousel names its arrows before they are listed.
        builder.Connect(canvas.GetScene());
        // Without this a misspelt tree would give a half-made widget and a puzzling failure later.
        builder.RaiseErrors();
        return made;
    }
};

} // namespace

TEST_F(WidgetsTest, UnavailableWidgetsAreGreyAndLocked)
{
    // The picture starts with an alpha of 0.3, which differs from both the 0.4 for unavailable and
    // the full 1, so each change below can be seen. Help is on the list to ignore and keeps
    // working.
    auto& manager = *Build(R"({"name": "Card", "components": [
        {"type": "Rect"}, {"type": "Image", "alpha": 0.3},
        {"type": "AvailabilityManager", "grayScaleMaterial": "Greyscale", "imageAlphaUnavailable": 0.4,
         "affectButtons": true, "ignoreElements": ["Help"]}],
        "children": [{"template": "ScreenButton", "name": "Buy"}, {"template": "ScreenButton", "name": "Help"}]})")
                         .Find<AvailabilityManager>();
    const Image& picture = *manager.Find<Image>();
    manager.SetAvailable(false);
    EXPECT_EQ(picture.Alpha(), 0.4f);
    EXPECT_NE(picture.GetMaterial(), nullptr);
    EXPECT_FALSE(finger.IsInteractable("Buy"));
    EXPECT_TRUE(finger.IsInteractable("Help"));
    manager.SetAvailable(true);
    EXPECT_EQ(picture.Alpha(), 1); // not as authored
    EXPECT_TRUE(finger.IsInteractable("Buy"));
}

TEST_F(WidgetsTest, ScreensKeepClearOfNotches)
{
    auto& display = world.System<Display>();
    display.SetSize({500, 800});
    // Set before the widgets are built. The margins are 40 of 800 in height, 40 / 800 = 0.05, so
    // the anchors run from 0.05 to 0.95.
    display.SetSafeMargins({.left = 0, .right = 0, .top = 40, .bottom = 40});
    const Rect& whole = *Build(R"({"name": "A", "components": [{"type": "Rect", "anchor": "Fill"},
        {"type": "SafeAreaHelper"}]})")
                             .Find<Rect>();
    EXPECT_EQ(whole.AnchorMin(), Vec2(0, 0.05f));
    EXPECT_EQ(whole.AnchorMax(), Vec2(1, 0.95f));
    const Rect& upper = *Build(R"({"name": "B", "components": [{"type": "Rect", "anchor": "Fill"},
        {"type": "SafeAreaHelper", "muteHeight": true}]})")
                             .Find<Rect>();
    // With muteHeight the notch is ignored and the lower edge stays at 0, not 0.05.
    EXPECT_EQ(upper.AnchorMin(), Vec2(0));
}

TEST_F(WidgetsTest, ALiftedControlIsTappedAboveTheOverlay)
{
    SceneObject& menu = Build(R"({"name": "Menu", "components": [{"type": "Rect", "anchor": "Fill"}],
        "children": [{"template": "ScreenButton", "name": "Play",
                      "components": [{"type": "HighLightableObject"}]}]})");
    // Comes after Menu on the canvas and fills it, so its image catches every tap meant for Play.
    SceneObject& shade = Build(R"({"name": "Shade", "components": [{"type": "Rect", "anchor": "Fill"},
        {"type": "Image"}]})");
    world.Frame();
    EXPECT_THROW(finger.Tap("Play"), std::runtime_error);
    auto& play = *menu.FindInChildren<HighLightableObject>();
    const Vec3 place = play.Object().Position();
    // Play is moved above the shade but must not jump: its place on the screen is the same before
    // and after, though its parent is not.
    play.HighLight(shade);
    finger.Tap("Play");
    EXPECT_EQ(play.Object().Position(), place);
    play.Unhighlight();
    // Back as the first child of its menu, not put at the end.
    EXPECT_EQ(play.Object().SiblingIndex(), 0u);
}

TEST_F(WidgetsTest, PagesFollowTheFinger)
{
    // Both the content and the parent of the indicators are ".", the very object that the
    // component sits on, so the pages are added to the pager itself.
    auto& pager =
        *Build(R"({"name": "Pager", "components": [{"type": "Rect", "size": [600, 400]}, {"type": "Image"},
        {"type": "PagesController", "content": "."}], "children": [{"name": "Numbers", "components": [
            {"type": "Rect", "anchor": "Bottom", "size": [600, 100]}, {"type": "Row"},
            {"type": "PageNumIndicator", "indicatorParent": ".", "indicatorPrefab": "ScreenIconButton"}]}]})")
             .Find<PagesController>();
    std::vector<Page*> pages;
    for (int i = 0; i < 3; ++i)
        pages.push_back(&pager.AddPage(*Content::Get<Template>("CurrencyCounter")));
    pager.Init();
    world.Frame();
    // Drags by way units in ten small moves, as a real finger would, then waits a quarter of a
    // second for the page to slide to its place. A negative way goes to the next page.
    const auto drag = [&](float way) {
        finger.Press("Pager");
        finger.MoveBy({way, 0}, 10);
        finger.Release();
        Advance(0.25);
    };
    drag(150); // there is none before the first
    EXPECT_EQ(pager.CurrentPage(), 0);
    // A tenth of the width of 600 is not enough to turn the page, while the 250 further down are.
    // The page slides back to 0.
    drag(-60); // too short
    EXPECT_EQ(pager.CurrentPage(), 0);
    EXPECT_EQ(pages[0]->X(), 0);
    drag(-250);
    EXPECT_EQ(pager.CurrentPage(), 1);
    // Only the current page stays active once the slide is over.
    EXPECT_TRUE(pages[1]->Object().IsActive() && !pages[0]->Object().IsActive());
    // Switched by code and not by a drag. The next drag starts from page 2, the last of the three,
    // and has nowhere to go.
    pager.OnSwitchPage(2);
    drag(-250); // nor behind the last
    EXPECT_EQ(pager.CurrentPage(), 2);
    EXPECT_EQ(pages[2]->X(), 0);
}

TEST_F(WidgetsTest, ACarouselGoesRound)
{
    auto& carousel = *Build(R"({"name": "Difficulty", "components": [{"type": "Rect", "size": [600, 100]},
        {"type": "Carousel", "elements": ["A", "B", "C"], "leftArrow": "Left", "rightArrow": "Right"}],
        "children": [
            {"name": "A", "components": [{"type": "Rect"}, {"type": "CarouselElement"}]},
            {"name": "B", "components": [{"type": "Rect"}, {"type": "CarouselElement"}]},
            {"name": "C", "components": [{"type": "Rect"}, {"type": "CarouselElement"}]},
            {"template": "ScreenIconButton", "name": "Left", "components": [{"type": "Rect", "anchor": "Left"}]},
            {"template": "ScreenIconButton", "name": "Right", "components": [{"type": "Rect", "anchor": "Right"}]}
        ]})")
                          .Find<Carousel>();
    std::vector<int> selected;
    // The handler is owned by the carousel. The two labels are of no use here, only the index is.
    carousel.OnAfterSelect.Add(&carousel, [&](int index, Label*, Label*) { selected.push_back(index); });
    carousel.Init(0);
    world.Frame();
    finger.Tap("Left");
    finger.Tap("Right");
    // Each selection is reported twice. Init gives 0, Left goes round from 0 to 2, and Right goes
    // round from 2 back to 0.
    EXPECT_EQ(selected, (std::vector{0, 0, 2, 2, 0, 0}));
    EXPECT_FALSE(finger.IsVisible("Difficulty/C"));
    // A move by code goes on from 0 to 1. The time that follows lets it finish.
    carousel.MoveElements(false, false);
    Advance(0.5);
    EXPECT_EQ(selected.back(), 1);
}

TEST_F(WidgetsTest, TheFirstLessonsComeAndGo)
{
    auto& lessons = Add<CombatTutorialUIController>("CombatTutorialOverlay");
    lessons.EnableUI(true);
    lessons.ShowMiddleText(true, true);
    // The hint was not shown before. Hiding it must not bring it up, even with a text in the call.
    lessons.ShowTopRightText(false, "Hidden", true);
    world.Frame();
    EXPECT_TRUE(finger.IsVisible("MiddleText"));
    EXPECT_FALSE(finger.IsVisible("Hint"));
    lessons.ShowMiddleText(false, true);
    // Exactly the duration that the controller names, with nothing added: the text must be gone by
    // then, not a frame later.
    Advance(lessons.GetMiddleTextDisableDuration());
    EXPECT_FALSE(finger.IsVisible("MiddleText"));
    lessons.ShowTopRightText(true, "Collect the bones!", true);
    EXPECT_EQ(finger.Text("Hint"), "Collect the bones!");
}
