#include "engine/content/Fields.h"
#include "engine/ui/Label.h"
#include "game/core/ServiceProvider.h"
#include "game/ui/framework/navigator/UIScreenController.h"
#include "game/ui/screens/hud/IInGameUIService.h"

using namespace Engine;

namespace Tovak {

namespace {

// Stands where the screen of a fight will: both sticks, the countdown and the kills.
class PlainInGameUI : public UIScreenController, public IInGameUIService
{
public:
    void Describe(Fields& f) override
    {
        UIScreenController::Describe(f);
        f("countDownTxt", countDownTxt)("killsTxt", killsTxt)("goLocalizedString", goLocalizedString);
    }
    void OnCreated() override { ServiceProvider::AddOrReplaceService<IInGameUIService>(this); }

    bool IsBase() const override { return true; }
    int BaseIntent() const override { return 1; }
    bool UseCameraBlur() const override { return false; }

    IUIScreenController& GetController() override { return *this; }
    float Enable(bool value) override
    {
        parent->SetActive(value);
        return 0;
    }
    void UpdateCountdownTxt(int value, bool) override
    {
        if (value == 0)
            countDownTxt->SetText(goLocalizedString);
        else
            countDownTxt->SetText(value > 0 ? std::to_string(value) : "");
    }
    void EnableCountdownTxt(bool value, bool setEmpty, bool) override
    {
        countDownTxt->Object().SetActive(value);
        if (setEmpty)
            countDownTxt->SetText("");
    }
    void UpdateSubMapProgressBar(int current, int total, bool) override
    {
        killsTxt->SetText(std::to_string(current) + " / " + std::to_string(total));
    }
    void InitInGameUI(GameMode, bool isBoss, bool) override { killsTxt->Object().SetActive(!isBoss); }
    SceneObject& GetJoystic() override { return *parent->FindChild("MoveStick"); }

    void UpdateTimer(float, bool) override {}
    void EnableJoysticUI(bool) override {}
    void EnableSettingsButton(bool) override {}
    void DisplayBottomPopup(const std::string&) override {}
    void UpdateDollars(int64_t, bool) override {}
    void UpdateGems(int64_t, bool) override {}
    void InitProgressBar(int) override {}
    void UpdateProgressBar(int) override {}
    void InitWeaponButtons(Inventory&, WeaponButton,
                           const std::vector<std::shared_ptr<EquipedWeaponSlot>>&) override
    {
    }
    void InitSkillButtons(SkillButton, SkillGate,
                          const std::vector<std::shared_ptr<EquipedSkillSlot>>&) override
    {
    }
    void EnableTimerUI(bool) override {}
    void EnablePlayerHealthBar(bool) override {}
    void EnableMovementJoystick(bool) override {}
    void EnableAttackJoystick(bool) override {}
    void EnableWeaponsUI(bool) override {}
    void EnableSkillsUI(bool) override {}
    void LinkHealthBar(IAttackable&) override {}
    void UnlinkHealthBar() override {}
    void LinkBossHealthBar(IAttackable&) override {}
    void UnlinkBossHealthBar() override {}
    void ShowMPPoints(bool) override {}
    void UpdateMPCounters(uint16_t, bool) override {}
    void ShowMessage(const std::string&) override {}

private:
    Ref<Label> countDownTxt, killsTxt;
    LocalizedText goLocalizedString;
};

const RegisterComponent<PlainInGameUI> registration("PlainInGameUI");

} // namespace

} // namespace Tovak
