/*
 * Fills the season pass screen from the pass service and keeps it current while it is shown.
 * BeforeFeedbacks(true) subscribes and runs OnNewSeason, which rebuilds the reward and button
 * widgets only if the season id has changed and then refreshes the progress bar, countdown, golden
 * button and mission details. Service events lead to the same refresh methods.
 * BeforeFeedbacks(false) drops the subscriptions but leaves the widgets standing for the next
 * opening. The order in missionButtons matches the season's missionCopies, and the code relies on
 * that to go from a mission index to its button.
 */
#include "game/ui/screens/pass/TumbraPassUIController.h"

#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "engine/ui/ScrollView.h"
#include "engine/ui/Slider.h"
#include "game/core/ServiceProvider.h"
#include "game/core/wallet/IResourcesService.h"
#include "game/liveops/ITumbraPassService.h"
#include "game/liveops/pass/TumbraPassMissionData.h"
#include "game/liveops/pass/TumbraPassSeasonData.h"
#include "game/online/SaveProgress.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/formatting/TimeParts.h"
#include "game/ui/framework/popups/IConfirmUIPanelService.h"
#include "game/ui/screens/pass/TumbraPassGoldActivatePopUpUIController.h"
#include "game/ui/screens/pass/TumbraPassMissionButtonUI.h"

namespace Tovak {

using namespace Engine;

namespace {

const RegisterComponent<TumbraPassUIController> registration("TumbraPassUIController");

ITumbraPassService& Pass()
{
    return Service<ITumbraPassService>();
}

} // namespace

void TumbraPassUIController::Describe(Fields& f)
{
    ServiceScreen::Describe(f);
    f("disabledOverlay", disabledOverlay)("seasonText", seasonText)("countdownText", countdownText);
    f("rewardUIPrefab", rewardUIPrefab)("goldenRewardUIPrefab", goldenRewardUIPrefab);
    f("missionButtonUIPrefab", missionButtonUIPrefab)("goldenRewardsContainer", goldenRewardsContainer);
    f("freeRewardsContainer", freeRewardsContainer)("missionButtonsContainer", missionButtonsContainer);
    f("scrollRect", scrollRect)("missionNumberText", missionNumberText);
    f("missionDescriptionText", missionDescriptionText)("missionProgressText", missionProgressText);
    f("missionProgressSlider", missionProgressSlider)("missionsProgressBar", missionsProgressBar);
    f("goldenPassActivateButton", goldenPassActivateButton)("goldActivatePopUp", goldActivatePopUp);
    f("goldenPassActiveTextObj", goldenPassActiveTextObj)("localizedCountdownText", localizedCountdownText);
}

void TumbraPassUIController::OnStart()
{
    ServiceScreen::OnStart();
    // The price is read at the tap, so the popup shows the cost of that moment.
    goldenPassActivateButton->AddListenerBeforeFeedbacks(
        this, [this] { goldActivatePopUp->Enable(true, Pass().GetCurrentGoldPassCost(), true); });
}

void TumbraPassUIController::BeforeFeedbacks(bool isIn)
{
    Subscribe(isIn);
    if (!isIn)
        return EnableMissionsUI(false);
    // Builds the buttons, so it has to come before the focus below.
    OnNewSeason(Pass().CurrentSeason());
    // A negative index turns into a huge size_t and fails the check below, as does any index when
    // no buttons exist.
    const auto current = static_cast<size_t>(Pass().CurrentMissionIndex());
    if (current < missionButtons.size())
        scrollRect->Focus(*missionButtons[current]->Find<Rect>());
}

void TumbraPassUIController::Subscribe(bool isIn)
{
    auto& gems = Service<IResourcesService>().OnGemsChanged();
    auto& pass = Pass();
    // Taken off in both directions, so entering twice in a row still leaves one listener on each
    // event.
    gems.RemoveAllOf(this);
    pass.OnNewSeasonStarted().RemoveAllOf(this);
    pass.OnSeasonTimeUpdated().RemoveAllOf(this);
    pass.OnTumbraPassGoldenActivated().RemoveAllOf(this);
    pass.OnMissionCompletedEvent().RemoveAllOf(this);
    if (!isIn)
        return;
    gems.Add(this, &TumbraPassUIController::SetGoldenPassActivateButtonState);
    pass.OnNewSeasonStarted().Add(this, &TumbraPassUIController::OnNewSeason);
    pass.OnSeasonTimeUpdated().Add(this, &TumbraPassUIController::OnSeasonTimeUpdatedHandler);
    pass.OnTumbraPassGoldenActivated().Add(this, &TumbraPassUIController::SetGoldenPassActivateButtonState);
    pass.OnMissionCompletedEvent().Add(this, &TumbraPassUIController::OnMissionCompletedEvent);
}

void TumbraPassUIController::OnNewSeason(std::shared_ptr<TumbraPassSeasonData> season)
{
    // Opening the screen again in the same season keeps its widgets; another id rebuilds them.
    if (!season)
        DisposeExistingData();
    else if (season->SeasonId != currentSeasonId)
        Init(*season);
    currentSeasonId = season ? season->SeasonId : "";
    // An offer or a question opened for the former season must not outlive it, so the offer is
    // hidden at once and the confirm panel disabled.
    goldActivatePopUp->Enable(false, 0, false);
    Service<IConfirmUIPanelService>().Disable();
    // The steps from here need the widgets of this season: the bar counts missionButtons, and
    // EnableMissionsUI gives freshly built rewards their mission listeners and first status.
    UpdateMissionsProgress();
    OnSeasonTimeUpdatedHandler(Pass().RemainingTime());
    // Comes after the countdown, since with no season it sets the countdown to zero over whatever
    // RemainingTime gave.
    SetTumbraPassAvailable();
    EnableMissionsUI(true);
    RefreshCurrentMissionDescription(Pass().CurrentMissionIndex());
}

void TumbraPassUIController::Init(const TumbraPassSeasonData& season)
{
    using Track = TumbraPassRewardUI::TumbraPassType;
    DisposeExistingData();
    seasonText->SetText(season.Name);
    const auto add = [this](const Template& widget, SceneObject& container, const auto& mission,
                            Track track) {
        auto& reward = *widget.Instantiate(&container).Find<TumbraPassRewardUI>();
        // Both rewards of a mission are added before its button, so they share a number: the first
        // pair is Reward1, the second Reward2.
        reward.Object().SetName("Reward" + std::to_string(missionButtons.size() + 1));
        reward.Init(mission, track);
        rewards.emplace_back(&reward);
    };
    for (const auto& mission : season.missionCopies) {
        add(*goldenRewardUIPrefab, *goldenRewardsContainer, mission, Track::GOLDEN);
        add(*rewardUIPrefab, *freeRewardsContainer, mission, Track::FREE);
        // Zero-based for OnMissionButton; the button shows one more.
        const int index = static_cast<int>(missionButtons.size());
        auto& button = *missionButtonUIPrefab->Instantiate(missionButtonsContainer.Get())
                            .Find<TumbraPassMissionButtonUI>();
        button.Init(index, std::to_string(index + 1), [this](int chosen) { OnMissionButton(chosen); });
        missionButtons.emplace_back(&button);
    }
}

void TumbraPassUIController::DisposeExistingData()
{
    for (const auto& reward : rewards) {
        // Dispose goes first, to take the reward's listeners off the mission and the service
        // before its object is gone.
        reward->Dispose();
        reward->Object().Destroy();
    }
    for (const auto& button : missionButtons)
        button->Object().Destroy();
    rewards.clear();
    missionButtons.clear();
}

void TumbraPassUIController::EnableMissionsUI(bool isEnabled)
{
    for (const auto& reward : rewards)
        reward->Enable(isEnabled);
}

// A chain of one mission has no way to go.
void TumbraPassUIController::UpdateMissionsProgress()
{
    const size_t missions = missionButtons.size();
    // The last mission sits at 1: with 5 missions, index 2 gives 2 / 4 = 0.5. The check for fewer
    // than two also keeps missions - 1 from being zero, or from wrapping round on an empty list.
    missionsProgressBar->SetValue(missions < 2 ? 0
                                               : static_cast<float>(Pass().CurrentMissionIndex()) /
                                                     static_cast<float>(missions - 1));
}

void TumbraPassUIController::SetTumbraPassAvailable()
{
    const bool isRunning = Pass().CurrentSeason() != nullptr;
    disabledOverlay->SetActive(!isRunning);
    if (!isRunning)
        OnSeasonTimeUpdatedHandler(TimeSpan::zero());
    SetGoldenPassActivateButtonState();
}

void TumbraPassUIController::SetGoldenPassActivateButtonState()
{
    const bool isRunning = Pass().CurrentSeason() != nullptr, isUnlocked = Pass().HasUnlockedGoldenPass();
    // With a season running, either the active text or the button shows. Without one the text is
    // hidden, and a button that still shows cannot be pressed.
    goldenPassActiveTextObj->SetActive(isUnlocked && isRunning);
    goldenPassActivateButton->Object().SetActive(!isUnlocked);
    goldenPassActivateButton->SetButtonInteractable(isRunning && Pass().GoldenPassIsAvailable());
}

void TumbraPassUIController::RefreshCurrentMissionDescription(int index)
{
    const auto season = Pass().CurrentSeason();
    // Without a season, or with an index outside the chain, the panel falls back to number 0, a
    // default text and 0 / 0. For index 2 with progress 3 of 12 it shows number 3, "3 / 12" and a
    // slider at 0.25.
    const bool isKnown = season && index >= 0 && index < static_cast<int>(season->missionCopies.size());
    const auto mission = isKnown ? season->missionCopies[static_cast<size_t>(index)] : nullptr;
    const int progress = mission ? static_cast<int>(mission->CurrentProgress()) : 0;
    const int required = mission ? mission->MissionRequirement : 0;
    missionNumberText->SetText(std::to_string(mission ? index + 1 : 0));
    missionDescriptionText->SetText(mission ? mission->LocalizedDescription : LocalizedText(), {required});
    missionProgressText->SetText(std::to_string(progress) + " / " + std::to_string(required));
    missionProgressSlider->SetValue(
        required == 0 ? 0 : static_cast<float>(progress) / static_cast<float>(required));
    for (size_t i = 0; i < missionButtons.size(); ++i)
        missionButtons[i]->Select(static_cast<int>(i) == index);
}

void TumbraPassUIController::OnMissionButton(int index)
{
    RefreshCurrentMissionDescription(index);
    SaveProgress();
}

void TumbraPassUIController::OnMissionCompletedEvent()
{
    if (!Pass().CurrentSeason())
        return;
    // Goes back to the current mission, even if the player had picked another to read.
    RefreshCurrentMissionDescription(Pass().CurrentMissionIndex());
    UpdateMissionsProgress();
}

void TumbraPassUIController::OnSeasonTimeUpdatedHandler(TimeSpan timeLeft)
{
    const TimeParts time(std::max(timeLeft, TimeSpan::zero())); // its end is noticed a little later
    countdownText->SetText(localizedCountdownText, {time.days, time.hours});
}

} // namespace Tovak
