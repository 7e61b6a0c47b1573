#include "engine/animation/Animator.h"
#include "engine/content/SceneLoading.h"
#include "engine/files/Files.h"
#include "engine/input/Input.h"
#include "engine/log/Log.h"
#include "engine/physics/Body.h"
#include "engine/ui/Button.h"
#include "engine/ui/InputField.h"
#include "engine/ui/UiDriver.h"
#include "engine/visual/Camera.h"
#include "engine/visual/GroundMarker.h"
#include "game/combat/weapons/WeaponControllerRanged.h"
#include "game/devtools/testscene/CheatInventoryAssigner.h"
#include "game/devtools/testscene/DizTestController.h"
#include "game/devtools/testscene/WeaponBarrelHandle.h"
#include "game/devtools/testscene/WeaponBarrelOffsetAdjuster.h"
#include "game/items/data/WeaponData.h"
#include "game/items/data/WeaponDataDatabase.h"
#include "game/items/inventory/EquipedWeaponSlot.h"
#include "game/items/owned/Weapon.h"
#include "game/items/weapons/LiveWeaponRecord.h"
#include "game/platform/Services.h"
#include "tests/engine/TempFolder.h"
#include "tests/game/combat/FightingHero.h"

#include <gtest/gtest.h>

using namespace Engine;
using namespace Tovak;

namespace {

struct TestPieces : testing::Test
{
    TestPieces()
    {
        Files::SetDataFolder(folder.Path());
        Localization::Load(SourceFolder() + "/content/texts");
        Content::Load(SourceFolder() + "/content");
        Platform::Services::Install(Platform::DesktopServices(folder.Path(), true));
        LoadScene("TestPieces");
        Pass(1);
    }
    ~TestPieces() override { Platform::Services::Install({}); }
    void Pass(double seconds)
    {
        for (int frames = static_cast<int>(std::lround(seconds * 60)); frames > 0; --frames)
            world.Frame();
    }
    void Press(Key key)
    {
        world.System<Input>().AddKey(key, true);
        world.Frame();
        world.System<Input>().AddKey(key, false);
        world.Frame();
    }
    SceneObject& Find(const char* path) { return *world.ActiveScene().FindObject(path); }
    std::string Written() const { return Files::Read(folder.Path() + "/log.txt").value_or(""); }
    bool HasSaid(const std::string& line) const
    {
        return Written().find("\n" + line + "\n~\n") != std::string::npos;
    }

    TempFolder folder;
    World world;
    UiDriver finger{world};
};

struct HeroToolsTest : testing::Test, Tovak::Test::FightingHero
{
    HeroToolsTest()
    {
        Instantiate("HeroTools", &Hero());
        Publish(OnMapStartEventArgs{1});
        Pass(0.1);
    }
    std::shared_ptr<WeaponData> First(WeaponSubType type)
    {
        for (const auto& weapon : Service<IItemsService>().WeaponsDB().weapons)
            if (weapon->SubType == type)
                return weapon;
        throw std::runtime_error("no such weapon");
    }
};

} // namespace

TEST_F(TestPieces, AnswerTheirKeysAndKeepTheirLog)
{
    for (const char* line : {"AWAKE", "ENABLE", "START!", "PROCESS START", "On State Enter!Cheer"})
        EXPECT_TRUE(HasSaid(line)) << line;
    EXPECT_EQ(Written().find("\nException\n"), std::string::npos) << Written();

    const auto& animator = *Find("Swapper").FindInChildren<Animator>();
    for (const char* name : {"BearAnimator", "RabbitAnimator", "ClownAnimator", "BearAnimator"}) {
        Press(Key::N);
        EXPECT_EQ(animator.Controller()->Name(), name);
    }

    SceneObject& hips = *Find("Puppet").FindChild("Figure/Hips");
    const Vec3 stood = hips.Position();
    Press(Key::Space);
    Pass(0.5);
    EXPECT_GT(Distance(hips.Position(), stood), 0.3f);
    EXPECT_TRUE(HasSaid("sadasdasd"));
    Press(Key::A);
    Pass(0.1);
    EXPECT_NEAR(hips.Position().y, stood.y, 0.1f);

    const auto countMarks = [this] { return world.FindAll<GroundMarker>().size(); };
    const size_t marks = countMarks();
    world.System<Input>().Add(
        {0, TouchPhase::Down, Find("Main Camera").Find<Camera>()->WorldToScreen({0, 0, -3})});
    Pass(0.1);
    EXPECT_GT(countMarks(), marks) << "no paint";

    auto& target = *Find("Target").Find<IAttackable>();
    for (int blow = 0; blow < 20; ++blow)
        target.TakeDamage(1000, Forward, WeaponSubType::PISTOL, 0);
    EXPECT_FALSE(target.IsDead());
    EXPECT_THROW(target.Kill(Forward), std::logic_error);
}

TEST_F(TestPieces, PanelsOpenOnDemandAndTakeTheKeysThatOneTypes)
{
    SceneObject& widgets = Find("Interface/DebugOverlay/Widgets");
    EXPECT_FALSE(widgets.FindChild("Panels")->IsActive());
    widgets.FindChild("Open")->Find<Button>()->Clicked();
    Pass(0.5);
    SceneObject& frame = *widgets.FindChild("Panels/AccountPanels/Panel");
    EXPECT_TRUE(frame.FindChild("Tabs/Login")->IsActive());

    const auto& animator = *Find("Swapper").FindInChildren<Animator>();
    const auto before = animator.Controller();
    frame.FindChild("Tabs/Login/Email")->Find<InputField>()->Focus(true);
    Press(Key::N);
    EXPECT_EQ(animator.Controller(), before);

    for (const char* tab : {"Creation", "SignedIn", "Delete", "Waiting", "Login"}) {
        finger.Tap("AccountPanels/Panel/Next");
        Pass(0.5);
        EXPECT_TRUE(frame.FindChild(std::string("Tabs/") + tab)->IsActive()) << tab;
    }
}

TEST_F(TestPieces, TheDogLivesAlone)
{
    auto& diz = *Find("Diz").Find<DizTestController>();
    const Vec3 start = diz.GetTransform().Position();
    for (int i = 0; i < 1200 && Distance(diz.GetTransform().Position(), start) < 1; ++i)
        world.Frame();
    EXPECT_GE(Distance(diz.GetTransform().Position(), start), 1) << "he never went for a stroll";
    diz.ChangeState(DizStateType::WALK_TO_BENCH);
    for (int i = 0; i < 1200 && diz.GetCurrentState() != DizStateType::SIT_TO_BENCH; ++i)
        world.Frame();
    EXPECT_EQ(diz.GetCurrentState(), DizStateType::SIT_TO_BENCH);
}

TEST_F(HeroToolsTest, WeaponsChangeWithTheirFields)
{
    auto& fields = *Hero().FindInChildren<CheatInventoryAssigner>();
    auto& inventory = *Hero().Find<Inventory>();
    const auto held = [&](size_t slot) {
        const auto* record = inventory.EquipedWeaponSlots()[slot]->Record();
        return record ? record->Weapon->WeaponData : nullptr;
    };
    EXPECT_EQ(fields.weapon2, held(2));
    fields.weapon2 = First(WeaponSubType::RIFLE);
    fields.OnEdited();
    EXPECT_EQ(held(2), fields.weapon2);
    fields.weapon2 = nullptr;
    fields.OnEdited();
    EXPECT_EQ(fields.weapon2, held(2)) << "an empty field shows what is held";
}

TEST_F(HeroToolsTest, ABarrelFollowsItsHandleALittleAtATime)
{
    auto& tool = *Hero().FindInChildren<WeaponBarrelOffsetAdjuster>();
    auto& inventory = *Hero().Find<Inventory>();
    auto& handle = tool.Handle().GetTransform();
    tool.EditorUpdate();
    EXPECT_LT(handle.Position().y, -900) << "bare hands have no barrel";

    Hero().SetRotation(FromEuler({0, 70, 0}));
    inventory.EquipWeaponToSlot(First(WeaponSubType::RIFLE), 1, 2);
    inventory.EquipedWeaponSlots()[2]->SpawnWeaponObject();
    inventory.SetActiveWeapon(2, true, false);
    const auto& gun = *dynamic_cast<WeaponControllerRanged*>(inventory.ActiveWeapon()->WeaponController());
    tool.EditorUpdate();
    const Vec3 barrel = gun.GetWeaponBarrelPosition();
    EXPECT_LT(Distance(handle.Position(), barrel), 0.001f);
    for (int step = 1; step <= 3; ++step) {
        handle.SetPosition(handle.Position() + Vec3(0, 0, 0.5f));
        tool.EditorUpdate();
        EXPECT_LT(
            Distance(gun.GetWeaponBarrelPosition(), barrel + Vec3(0, 0, 0.1f * static_cast<float>(step))),
            0.01f)
            << step;
    }
    Hero().SetPosition({4, 0, 4});
    world.Frame();
    EXPECT_LT(Distance(handle.Position(), gun.GetWeaponBarrelPosition()), 0.1f) << "it stayed behind";

    inventory.SetActiveWeapon(0, true, false);
    tool.EditorUpdate();
    EXPECT_LT(handle.Position().y, -900);
}
