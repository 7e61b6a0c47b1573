/*
 * Drives the spare interface widgets in a partial game without a level. A test builds its objects
 * under the shared canvas, moves things on with taps, frames or advanced time, and then reads
 * texts, fonts, alpha or counters back. Where a widget needs a template of its own, the content is
 * written to a temporary folder and loaded before anything is instantiated from it. Languages,
 * services and loaded content are reached through static calls, so within a test the order of
 * these steps matters.
 */
#include "engine/feedback/FeedbackSequence.h"
#include "engine/feedback/FeedbackSteps.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Font.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "game/items/data/EquipableData.h"
#include "game/items/data/SkinData.h"
#include "game/items/data/WeaponData.h"
#include "game/items/data/WeaponQualityDataDatabase.h"
#include "game/items/skills/SkillData.h"
#include "game/spare/interface/AddFeedbacksOnButtonClick.h"
#include "game/spare/interface/CeremonyEquipableInfoUI.h"
#include "game/spare/interface/CeremonySkillInfoUI.h"
#include "game/spare/interface/CeremonySkinInfoUI.h"
#include "game/spare/interface/CeremonyWeaponInfoUI.h"
#include "game/spare/interface/CombatTutorialUIService.h"
#include "game/spare/interface/InversedMaskPassThroughRaycastFilter.h"
#include "game/spare/interface/LocalizedFontEvent.h"
#include "game/spare/interface/TutorialBlackBackgroundUI.h"
#include "tests/game/PartialGame.h"
#include "tests/game/spare/SpareContent.h"

#include <gtest/gtest.h>

using namespace Engine;
using namespace Tovak;

namespace {

struct SpareInterfaceTest : testing::Test, Test::PartialGame
{
    template <class Data> std::shared_ptr<Data> Find(const char* name) { return Content::Get<Data>(name); }
    // Places are given relative to the panel's window: "Header/Title" is looked up as
    // "Window/Header/Title".
    std::string Text(const std::string& place) { return finger.Text("Window/" + place); }
};

} // namespace

TEST_F(SpareInterfaceTest, PlainButtonsGetAPressSequenceToo)
{
    SceneObject& plain = Instantiate("ButtonWidget", &canvas);
    // The child is added inactive and switched on once the sequence and the callback are in place,
    // so that the component finds both when it becomes active.
    SceneObject& press = plain.AddChild("Press", false);
    press.AddComponent<FeedbackSequence>().Add<PauseFeedback>().duration = 0.2f;
    int finished = 0;
    press.AddComponent<AddFeedbacksOnButtonClick>().OnFeedbacksFinish = [&] { ++finished; };
    press.SetActive(true);
    finger.Tap("Button");
    EXPECT_FALSE(finger.IsInteractable("Button"));
    // The sequence lasts 0.2 s, so the button is locked right after the tap and free again after
    // 0.25 s.
    Advance(0.25);
    EXPECT_TRUE(finger.IsInteractable("Button"));
    EXPECT_EQ(finished, 1);
}

TEST_F(SpareInterfaceTest, AnOverlayCanHaveAHole)
{
    for (const char* name : {"Shop", "Play"})
        Instantiate("ScreenButton", &canvas).SetName(name);
    // Both buttons come from one template and would lie in the same place. Moving Shop to the left
    // keeps Play out of the hole.
    Rect& hole = *canvas.FindChild("Shop")->Find<Rect>();
    hole.SetAnchor(Anchor::Left);
    SceneObject& shade = canvas.AddChild("Shade");
    shade.AddComponent<Rect>().SetAnchor(Anchor::Fill);
    shade.AddComponent<Image>();
    shade.AddComponent<InversedMaskPassThroughRaycastFilter>().SetMaskObjects({hole});
    world.Frame();
    finger.Tap("Shop");
    // Tap throws when its target cannot be reached. The shade fills the canvas, so the tap on Shop
    // passes only because its Rect is a mask object.
    EXPECT_THROW(finger.Tap("Play"), std::runtime_error);
}

TEST_F(SpareInterfaceTest, ServicesHandLessonsToTheirOverlay)
{
    CombatTutorialUIService lessons(Add<CombatTutorialUIController>("CombatTutorialOverlay"));
    lessons.EnableUI(true);
    lessons.ShowTopRightText(true, "Run!", true);
    EXPECT_EQ(finger.Text("Hint/Text"), "Run!");
}

TEST_F(SpareInterfaceTest, EachLanguageHasItsLetters)
{
    const auto title = Find<Font>("TitleFont");
    SceneObject& sign = canvas.AddChild("Sign");
    const Label& label = sign.AddComponent<Label>();
    // Read before the LocalizedFontEvent is added, so that this is surely the label's own font.
    const Font* const usual = label.GetFont();
    auto& letters = sign.AddComponent<LocalizedFontEvent>();
    // Only French has an entry. For English the label must go back to its usual font, while the
    // event hands out a null font.
    letters.LocalizedFont = {{"fr", title}};
    const Font* told = nullptr;
    letters.UpdateFontEvent.Add(&letters, [&](const std::shared_ptr<Font>& font) { told = font.get(); });
    Localization::Select("fr");
    EXPECT_EQ(label.GetFont(), title.get());
    EXPECT_EQ(told, title.get());
    Localization::Select("en");
    EXPECT_EQ(label.GetFont(), usual);
    EXPECT_EQ(told, nullptr);
}

TEST_F(SpareInterfaceTest, ADarkBackgroundAsksForItsButton)
{
    const TempFolder folder;
    // "." names the object itself and the other values name its children. Both feedback slots
    // share Beat, a single pause of 0.5 s, which is the length that the two Enable calls return
    // below.
    folder.Write("templates/Shade.json", R"({
  "components": [{"type": "Rect"}, {"type": "CanvasGroup"}, {"type": "TutorialBlackBackgroundUI", "parentUI": ".",
    "okButton": "Ok", "dialogueText": "Text", "dialogueActiveFeedbacks": "Beat", "okButtonActiveFeedbacks": "Beat"}],
  "children": [{"name": "Ok", "components": [{"type": "Rect"}, {"type": "Image"}, {"type": "ButtonWithFeedbacks"}]},
    {"name": "Text", "components": [{"type": "Rect"}, {"type": "Label"}]},
    {"name": "Beat", "components": [{"type": "FeedbackSequence", "steps": [{"type": "PauseFeedback", "duration": 0.5}]}]}]})");
    Engine::Content::Load(folder.Path());
    auto& shade = Add<TutorialBlackBackgroundUI>("Shade");
    int pressed = 0;
    EXPECT_FLOAT_EQ(shade.EnableDialogue(true, "Look!"), 0.5f);
    EXPECT_EQ(finger.Text("Shade/Text"), "Look!");
    EXPECT_FLOAT_EQ(shade.EnableOkButton(true, [&] { ++pressed; }), 0.5f);
    finger.Tap("Shade/Ok");
    Advance(0.1);
    shade.EnableOkButton(false, {});
    // This tap still reaches the button, but the callback given earlier must no longer run, so the
    // count stays at 1.
    finger.Tap("Shade/Ok");
    Advance(0.1);
    EXPECT_EQ(pressed, 1);

    shade.Enable(false);
    EXPECT_EQ(shade.Find<CanvasGroup>()->Alpha(), 1) << "while it is shown, its way out plays";
    // On an inactive object no way out can play, so Enable(false) has to set the alpha to 0 at
    // once.
    shade.Object().SetActive(false);
    shade.Enable(false);
    EXPECT_EQ(shade.Find<CanvasGroup>()->Alpha(), 0);
}

TEST_F(SpareInterfaceTest, RevealedItemsAreShownAtTheirFirstLevel)
{
    const Tovak::Test::SpareContent folder;
    Engine::Content::Load(folder.Path());
    // Comes after Load, so that the services are made from the content of the folder.
    ServiceProvider::AddOrReplaceService(Engine::Instantiate("ItemServices").Find<IItemsService>());
    // The panel type cannot be deduced from a name, so callers pass a null pointer of that type as
    // a tag. It is never dereferenced. Init runs before the inner Panel is switched on.
    const auto show = [this]<class Panel, class Data>(const char* name, Panel*, const Data& data) {
        Engine::SceneObject& object = Engine::Instantiate(name, &canvas);
        object.Find<Panel>()->Init(data);
        object.FindChild("Panel")->SetActive(true);
        world.Frame();
        EXPECT_EQ(Text("Header/Title"), data->LocalizedName.Get());
    };
    // The panels share their widget paths, so the old one is destroyed and a frame run before
    // another is shown.
    const auto close = [this](const char* name) { canvas.FindChild(name)->Destroy(), world.Frame(); };

    const auto weapon = Find<WeaponData>("Slugger");
    weapon->DamageRange = {10, 14};
    weapon->cooldown = 0.5f;
    // With the same bonus for each quality, the result does not depend on which one the weapon
    // has. Raised by 15 %, 10 and 14 become 11.5 and 16.1, and the fractions are cut: "11 - 16".
    for (auto& quality : Get<IItemsService>().WeaponsQualityDB().weaponQualityDatas)
        quality.DamageBonusLevelRange.x = 0.15f;
    show("CeremonyWeaponInfo", static_cast<CeremonyWeaponInfoUI*>(nullptr), weapon);
    EXPECT_EQ(Text("Body/Frame/Level"), "LVL1");
    EXPECT_EQ(Text("Body/Values/Line1"), "11 - 16");
    EXPECT_EQ(Text("Body/Values/Line4"), "0.5s");
    close("CeremonyWeaponInfo");
    show("CeremonyEquipableInfo", static_cast<CeremonyEquipableInfoUI*>(nullptr),
         Find<EquipableData>("ChiliBiscuit"));
    EXPECT_TRUE(finger.IsVisible("Values/Line3"));
    close("CeremonyEquipableInfo");
    show("CeremonySkillInfo", static_cast<CeremonySkillInfoUI*>(nullptr), Find<SkillData>("LuckyCharm"));
    // Levels count from 0 in the data, so 0 is the first level, which the weapon panel shows as
    // "LVL1".
    EXPECT_EQ(Text("Body/Text"), Find<SkillData>("LuckyCharm")->GetDescription(0));
    close("CeremonySkillInfo");
    show("CeremonySkinInfo", static_cast<CeremonySkinInfoUI*>(nullptr), Find<SkinData>("SheriffHat"));
}
