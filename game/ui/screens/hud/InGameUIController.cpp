/*
 * Runs the screen of a fight and answers for it as IInGameUIService, so other code reaches the
 * widgets through that service and not directly. InitInGameUI decides which widgets a level, a
 * lesson or a match starts with; the Enable, Update, Link and Init calls then change them one at a
 * time, mostly by passing the call on to a child controller. Enable shows or hides the whole
 * screen through a transition. The dollars and gems are not pushed by callers alone: the screen
 * listens to the wallet from the moment it comes in until it goes out.
 */
#include "game/ui/screens/hud/InGameUIController.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/log/Log.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/ProgressBar.h"
#include "game/combat/IAttackable.h"
#include "game/core/ServiceProvider.h"
#include "game/core/wallet/IResourcesService.h"
#include "game/ui/framework/Utils.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/formatting/TextFormatter.h"
#include "game/ui/framework/navigator/ScreensActivityTracker.h"
#include "game/ui/framework/notifications/NotificationsUIController.h"
#include "game/ui/framework/popups/TextPopUpController.h"
#include "game/ui/framework/progress/ProgressBarController.h"
#include "game/ui/screens/hud/CountdownUI.h"
#include "game/ui/screens/hud/HealthBarController.h"
#include "game/ui/screens/hud/KillsDisplayManager.h"
#include "game/ui/screens/hud/MatchScoreUI.h"
#include "game/ui/screens/hud/SkillButtonsController.h"
#include "game/ui/screens/hud/WeaponsUIController.h"
#include "game/ui/screens/settings/ISettingsUIService.h"

#include <cmath>

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<InGameUIController> registration("InGameUIController");

constexpr int LevelParts = 4;

// Pads to at least two digits, for numbers from 0 up: 7 gives "07", 42 stays "42", and 100 keeps
// its three digits.
std::string TwoDigits(int number)
{
    return (number < 10 ? "0" : "") + std::to_string(number);
}

} // namespace

void InGameUIController::Describe(Fields& f)
{
    UIScreenController::Describe(f);
    f("statsInfoParent", statsInfoParent)("pointsTxt", pointsTxt)("gemsTxt", gemsTxt)("timerTxt", timerTxt);
    f("movementJoystick", movementJoystick)("attackJoystick", attackJoystick);
    f("notificationsUIController", notificationsUIController)("progressBar", progressBar);
    f("subMapProgressBar", subMapProgressBar)("healthBarController", healthBarController);
    f("bossHealthBarController", bossHealthBarController)("bossNameTxt", bossNameTxt);
    f("weaponsUIController", weaponsUIController)("skillButtonsController", skillButtonsController);
    f("settingsButton", settingsButton)("timerUpdateFeedbacks", timerUpdateFeedbacks);
    f("pointsUpdateFeedbacks", pointsUpdateFeedbacks)("gemsUpdateFeedbacks", gemsUpdateFeedbacks);
    f("skillsUIPopFeedbacks", skillsUIPopFeedbacks)("countdown", countdown)("score", score);
    f("standing", standing)("killsDisplayManager", killsDisplayManager)("bottomTextPopUpController",
                                                                        bottomTextPopUpController);
    f("messageText", messageText)("messageFeedbacks", messageFeedbacks);
    f("bossTitle", bossTitle)("bossTitleFeedbacks", bossTitleFeedbacks);
}

void InGameUIController::OnCreated()
{
    Log::Info("ADDING IN GAME UI CONTROLLER!");
    ServiceProvider::AddOrReplaceService<IInGameUIService>(this);
}

void InGameUIController::OnStart()
{
    // A starting number of parts; a caller may set another later through InitProgressBar.
    InitProgressBar(LevelParts);
    settingsButton->AddListenerBeforeFeedbacks(this, &InGameUIController::OnSettingsButton);
}

void InGameUIController::OnDestroyed()
{
    ServiceProvider::RemoveService<IInGameUIService>();
}

// Coming and going.

void InGameUIController::BeforeFeedbacks(bool isIn)
{
    Log::Info(std::string("IN GAME BEFORE FEEDBACKS ") + (isIn ? "True" : "False"));
    FollowWallet(isIn);
    if (!isIn)
        return;
    // The way in starts unseen. OnTransitionFinished sets the alpha to 1 at the end, so the screen
    // is visible even if the feedbacks leave it elsewhere.
    canvasGroup->SetAlpha(0);
    messageText->Object().SetActive(false);
}

void InGameUIController::OnTransitionFinished(bool isIn)
{
    // The alpha is 1 after both directions; what differs is the taps, which are blocked only while
    // the screen is in.
    canvasGroup->SetAlpha(1);
    canvasGroup->SetBlocksTaps(isIn);
}

// Shows or hides the screen and returns how long that takes, so a caller can wait for it.
// Interaction and the wallet switch at once, while the object itself is turned off only when the
// way out has ended.
float InGameUIController::Enable(bool value)
{
    transition.Stop(); // it may still be about to hide the screen
    canvasGroup->SetInteractable(value);
    FollowWallet(value);
    const auto& feedbacks = value ? inFeedbacks : outFeedbacks;
    if (value)
        parent->SetActive(true);
    else if (canvasGroup->Alpha() == 0) {
        // At alpha 0 there is nothing left to fade out, so the screen goes off at once and the
        // caller has 0 to wait.
        parent->SetActive(false);
        return 0;
    }
    // The object has to stay active while the out feedbacks play, so it is turned off only in this
    // callback. The handle is kept for the next call of Enable to stop.
    transition = StartRoutine(Utils::TransitionRoutine(feedbacks, [this, value] {
        if (!value)
            parent->SetActive(false);
    }));
    // Without feedbacks assigned for this direction the answer is 0.
    return feedbacks ? feedbacks->TotalDuration() : 0;
}

// Starts or stops listening to the wallet. Both BeforeFeedbacks and Enable call this, so it may
// run twice with the same value: the old listeners go first, and a second call leaves one of each,
// not two.
void InGameUIController::FollowWallet(bool follow)
{
    auto& wallet = Service<IResourcesService>();
    wallet.OnDollarsChanged().RemoveAllOf(this);
    wallet.OnGemsChanged().RemoveAllOf(this);
    if (!follow)
        return;
    // Changes made while nobody listened here were missed, so write the present amounts first.
    // They are no news to the player, hence no feedbacks.
    UpdateDollars(wallet.Dollars(), false);
    UpdateGems(wallet.Gems(), false);
    wallet.OnDollarsChanged().Add(this, &InGameUIController::OnDollarsChanged);
    wallet.OnGemsChanged().Add(this, &InGameUIController::OnGemsChanged);
}

void InGameUIController::OnSettingsButton()
{
    ScreensActivityTracker::Instance()->MoveForward(
        {.targetScreen = Service<ISettingsUIService>().GetController()});
}

// What each kind of fight shows.

void InGameUIController::InitInGameUI(GameMode gameMode, bool isBoss, bool isTutorial)
{
    // Points and countdown left from an earlier fight must not show in this one; the score returns
    // with ShowMPPoints(true).
    ShowMPPoints(false);
    countdown->Clear();

    // For a mode that is neither of these two both flags are false, so nearly everything below is
    // turned off.
    const bool isLevel = gameMode == GameMode::SINGLEPLAYER, isMatch = gameMode == GameMode::MULTIPLAYER;
    const bool isFight = isLevel || isMatch; // a lesson shows everything when its time comes
    EnableMovementJoystick(isFight);
    EnableAttackJoystick(isFight);
    EnableWeaponsUI(isFight);
    // Not through EnableSkillsUI, which would also play the pop feedbacks.
    skillButtonsController->Object().SetActive(isFight);
    EnablePlayerHealthBar(isFight);
    statsInfoParent->SetActive(isFight);
    progressBar->Object().SetActive(isLevel);
    // The bar of kills and the boss's bar exclude each other: in a level with isBoss the first is
    // off and the second on, without it the other way round. In a match both are off.
    subMapProgressBar->Object().SetActive(isLevel && !isBoss);
    bossHealthBarController->Object().SetActive(isLevel && isBoss);
    // A match leaves this object as it was; the other modes set it.
    if (!isMatch)
        bossNameTxt->SetActive(isLevel);
    // Hidden in each mode until someone calls EnableTimerUI(true).
    EnableTimerUI(false);
    // A match ignores isTutorial here, while a level played as a tutorial gets neither the
    // settings button nor the notifications.
    EnableSettingsButton(isMatch || (isLevel && !isTutorial));
    notificationsUIController->Object().SetActive(isMatch || (isLevel && !isTutorial));
    killsDisplayManager->Object().SetActive(isMatch);
    standing->SetActive(isMatch);
}

void InGameUIController::EnableTimerUI(bool enable)
{
    timerTxt->Object().SetActive(enable);
}
void InGameUIController::EnablePlayerHealthBar(bool state)
{
    healthBarController->Object().SetActive(state);
}
// The same switch as EnableMovementJoystick. The attack joystick keeps its state.
void InGameUIController::EnableJoysticUI(bool value)
{
    movementJoystick->SetActive(value);
}
void InGameUIController::EnableMovementJoystick(bool state)
{
    movementJoystick->SetActive(state);
}
void InGameUIController::EnableAttackJoystick(bool state)
{
    attackJoystick->SetActive(state);
}
void InGameUIController::EnableWeaponsUI(bool state)
{
    weaponsUIController->Object().SetActive(state);
}
void InGameUIController::EnableSkillsUI(bool state)
{
    skillButtonsController->Object().SetActive(state);
    Utils::PlayInRealTime(skillsUIPopFeedbacks);
}
void InGameUIController::EnableSettingsButton(bool value)
{
    settingsButton->Object().SetActive(value);
}

// What changes in a fight.

void InGameUIController::UpdateTimer(float time, bool playFeedbacks)
{
    // Round to whole seconds before splitting, so that minutes and seconds agree: 59.7 becomes 60
    // and reads "01:00", and 89.6 becomes 90 and reads "01:30".
    const int seconds = static_cast<int>(std::nearbyint(time));
    timerTxt->SetText(TwoDigits(seconds / 60) + ":" + TwoDigits(seconds % 60));
    if (playFeedbacks)
        Utils::PlayInRealTime(timerUpdateFeedbacks);
}

void InGameUIController::UpdateCountdownTxt(int value, bool playFeedbacks)
{
    countdown->Write(value, playFeedbacks);
}

void InGameUIController::EnableCountdownTxt(bool value, bool setEmpty, bool useDarkBG)
{
    if (value) // both are read in the middle
        messageText->Object().SetActive(false);
    countdown->Show(value, useDarkBG);
    // Clearing is independent of value, so a caller can hide the countdown and empty it in one
    // call.
    if (setEmpty)
        countdown->Clear();
}

void InGameUIController::DisplayBottomPopup(const std::string& displayContent)
{
    bottomTextPopUpController->ShowPopUp(displayContent);
}

void InGameUIController::UpdateDollars(int64_t points, bool playFeedbacks)
{
    // The text is written even while the screen is off, so it is right when it comes back; only
    // the feedbacks need an active screen.
    pointsTxt->SetText(TextFormatter::FormatScore(points, -1));
    if (playFeedbacks && parent->IsActive())
        Utils::PlayInRealTime(pointsUpdateFeedbacks);
}

void InGameUIController::UpdateGems(int64_t gems, bool playFeedbacks)
{
    gemsTxt->SetText(TextFormatter::FormatScore(gems, -1));
    if (playFeedbacks && parent->IsActive())
        Utils::PlayInRealTime(gemsUpdateFeedbacks);
}

void InGameUIController::UpdateSubMapProgressBar(int current, int total, bool playFeedbacks)
{
    // With 3 kills of 10 the bar gets the value 3 in a range from 0 to 10. UpdateBar is used only
    // if the caller wants feedbacks and the bar is active; otherwise, as in a boss fight where
    // InitInGameUI turned it off, SetBar takes the same numbers.
    const auto kills = static_cast<float>(current), quota = static_cast<float>(total);
    if (playFeedbacks && subMapProgressBar->Object().IsActive())
        subMapProgressBar->UpdateBar(kills, 0, quota);
    else
        subMapProgressBar->SetBar(kills, 0, quota);
}

void InGameUIController::InitProgressBar(int subMapsCount)
{
    progressBar->Init(subMapsCount);
}

void InGameUIController::UpdateProgressBar(int currentSubMap)
{
    progressBar->UpdateBar(currentSubMap);
}

void InGameUIController::LinkHealthBar(IAttackable& attackable)
{
    healthBarController->Link(attackable);
}

void InGameUIController::UnlinkHealthBar()
{
    healthBarController->Unlink();
}

void InGameUIController::LinkBossHealthBar(IAttackable& attackable)
{
    bossHealthBarController->Link(attackable);
    // The title is optional: without either of the two, the bar is linked all the same and no name
    // is announced.
    if (!bossTitle || !bossTitleFeedbacks)
        return;
    bossTitle->SetText(attackable.Name());
    bossTitleFeedbacks->Play();
}

void InGameUIController::UnlinkBossHealthBar()
{
    bossHealthBarController->Unlink();
}

void InGameUIController::InitWeaponButtons(Inventory& inventory, WeaponButton OnWeaponButton,
                                           const std::vector<std::shared_ptr<EquipedWeaponSlot>>& slots)
{
    weaponsUIController->Init(inventory, OnWeaponButton, slots);
}

void InGameUIController::InitSkillButtons(SkillButton OnSkillButton, SkillGate CanActivateSkill,
                                          const std::vector<std::shared_ptr<EquipedSkillSlot>>& slots)
{
    skillButtonsController->SetupSkillButtons(OnSkillButton, CanActivateSkill, slots);
}

void InGameUIController::ShowMPPoints(bool show)
{
    score->ShowMPPoints(show);
}

void InGameUIController::UpdateMPCounters(uint16_t points, bool isOurTeam)
{
    score->UpdateMPCounters(points, isOurTeam);
}

void InGameUIController::ShowMessage(const std::string& message)
{
    // Within this class the message is turned off again only by BeforeFeedbacks(true) and
    // EnableCountdownTxt(true), so it has to be turned on for each message.
    messageText->Object().SetActive(true);
    messageText->SetText(message);
    Utils::PlayInRealTime(messageFeedbacks);
}

} // namespace Tovak
