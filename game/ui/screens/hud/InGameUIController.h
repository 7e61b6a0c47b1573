/*
 * Declares the one component that is both a screen for the navigator and the IInGameUIService that
 * gameplay code talks to. Callers first choose the kind of fight with InitInGameUI, then link the
 * health bars and hand over the weapon and skill slots, and afterwards send updates as the fight
 * goes on. The widgets are references named in Describe, and the class itself keeps little state
 * of its own beyond the running transition.
 */
#pragma once

#include "game/ui/framework/navigator/UIScreenController.h"
#include "game/ui/screens/hud/IInGameUIService.h"

namespace Engine {
// Names are enough for the references below; the .cpp includes the definitions where the widgets
// are used.
class Label;
class ProgressBar;
} // namespace Engine

namespace Tovak {

class ButtonWithFeedbacks;
class CountdownUI;
class HealthBarController;
class KillsDisplayManager;
class MatchScoreUI;
class NotificationsUIController;
class ProgressBarController;
class SkillButtonsController;
class TextPopUpController;
class WeaponsUIController;

// The screen of a fight: in a level, a lesson or a match.
class InGameUIController : public UIScreenController, public IInGameUIService
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnCreated() override;
    void OnStart() override;
    void OnDestroyed() override;

    bool IsBase() const override { return true; }
    int BaseIntent() const override { return 1; }
    bool UseCameraBlur() const override { return false; }
    // The navigator's way in and out, as a pair: this one prepares the alpha and the wallet,
    // OnTransitionFinished settles the alpha and the taps.
    void BeforeFeedbacks(bool isIn) override;
    void OnTransitionFinished(bool isIn) override;

    // Lets others compare this screen with the tracker's current one by address, as LessonPause
    // does.
    IUIScreenController& GetController() override { return *this; }
    // Returns the length of the transition, or 0 if there is nothing to play.
    float Enable(bool value) override;
    void UpdateTimer(float time, bool playFeedbacks) override;
    void UpdateCountdownTxt(int value, bool playFeedbacks) override;
    void EnableCountdownTxt(bool value, bool setEmpty, bool useDarkBG) override;
    void EnableJoysticUI(bool value) override;
    void EnableSettingsButton(bool value) override;
    void DisplayBottomPopup(const std::string& displayContent) override;
    void UpdateDollars(int64_t points, bool playFeedbacks) override;
    void UpdateGems(int64_t gems, bool playFeedbacks) override;
    void UpdateSubMapProgressBar(int current, int total, bool playFeedbacks) override;
    void InitProgressBar(int subMapsCount) override;
    void UpdateProgressBar(int currentSubMap) override;
    Engine::SceneObject& GetJoystic() override { return *movementJoystick; }
    void InitWeaponButtons(Inventory& inventory, WeaponButton OnWeaponButton,
                           const std::vector<std::shared_ptr<EquipedWeaponSlot>>& slots) override;
    void InitSkillButtons(SkillButton OnSkillButton, SkillGate CanActivateSkill,
                          const std::vector<std::shared_ptr<EquipedSkillSlot>>& slots) override;
    // Sets the visibility of nearly every widget anew. Calls such as EnableTimerUI(true) or
    // ShowMPPoints(true) belong after it, since it would undo them.
    void InitInGameUI(GameMode gameMode, bool isBoss, bool isTutorial) override;
    void EnableTimerUI(bool enable) override;
    void EnablePlayerHealthBar(bool state) override;
    void EnableMovementJoystick(bool state) override;
    void EnableAttackJoystick(bool state) override;
    void EnableWeaponsUI(bool state) override;
    // Unlike the other switches of single widgets, this one plays feedbacks too.
    void EnableSkillsUI(bool state) override;
    void LinkHealthBar(IAttackable& attackable) override;
    void UnlinkHealthBar() override;
    // Also announces the boss by name, if the title and its feedbacks are assigned.
    void LinkBossHealthBar(IAttackable& attackable) override;
    void UnlinkBossHealthBar() override;
    void ShowMPPoints(bool show) override;
    // Which counter changes depends on the mode that the last ShowMPPoints(true) read, so that
    // call comes first.
    void UpdateMPCounters(uint16_t points, bool isOurTeam) override;
    void ShowMessage(const std::string& message) override;

    void SetupWhistleButton(std::function<void()> /*OnWhistleButtonHandler*/,
                            std::function<float()> /*GetCooldown*/)
    {
    }

private:
    // May be called again with the same value; it never leaves double listeners.
    void FollowWallet(bool follow);
    // The wallet's events end up here and play feedbacks, while the first amounts written by
    // FollowWallet do not.
    void OnDollarsChanged(int dollars) { UpdateDollars(dollars, true); }
    void OnGemsChanged(int gems) { UpdateGems(gems, true); }
    void OnSettingsButton();

    // Each reference from here to bossTitleFeedbacks is listed in Describe under its own name, so
    // a new one needs a line there as well.
    Engine::Ref<Engine::SceneObject> statsInfoParent;
    Engine::Ref<Engine::Label> pointsTxt, gemsTxt, timerTxt; // dollars, gems, what is left of a match
    Engine::Ref<Engine::SceneObject> movementJoystick, attackJoystick;
    Engine::Ref<NotificationsUIController> notificationsUIController;
    Engine::Ref<ProgressBarController> progressBar;     // the level's parts
    Engine::Ref<Engine::ProgressBar> subMapProgressBar; // the kills that this part takes
    Engine::Ref<HealthBarController> healthBarController, bossHealthBarController;
    // Only switched on and off, by level and not by isBoss; the boss's name is written to
    // bossTitle.
    Engine::Ref<Engine::SceneObject> bossNameTxt;
    Engine::Ref<WeaponsUIController> weaponsUIController;
    Engine::Ref<SkillButtonsController> skillButtonsController;
    Engine::Ref<ButtonWithFeedbacks> settingsButton;
    Engine::Ref<Engine::FeedbackSequence> timerUpdateFeedbacks, pointsUpdateFeedbacks, gemsUpdateFeedbacks,
        skillsUIPopFeedbacks, messageFeedbacks;
    Engine::Ref<CountdownUI> countdown;
    Engine::Ref<MatchScoreUI> score;
    Engine::Ref<Engine::SceneObject> standing; // of a match
    Engine::Ref<KillsDisplayManager> killsDisplayManager;
    Engine::Ref<TextPopUpController> bottomTextPopUpController;
    // bossTitle and bossTitleFeedbacks may be left unset, as LinkBossHealthBar tests both. The
    // message label is used without a test and has to be assigned.
    Engine::Ref<Engine::Label> messageText, bossTitle;
    Engine::Ref<Engine::FeedbackSequence> bossTitleFeedbacks; // as he arrives
    // The routine that Enable started last. Showing the screen during its way out stops this
    // first; otherwise the old callback would turn the screen off just after it came back.
    Engine::RoutineHandle transition;
};

} // namespace Tovak
