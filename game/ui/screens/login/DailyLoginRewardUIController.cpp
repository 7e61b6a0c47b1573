#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/log/Log.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/core/ServiceProvider.h"
#include "game/liveops/IDailyLoginRewardsService.h"
#include "game/online/SaveProgress.h"
#include "game/ui/framework/Utils.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/formatting/TimeParts.h"
#include "game/ui/framework/navigator/ServiceScreen.h"
#include "game/ui/screens/login/DailyRewardSlotUI.h"
#include "game/ui/screens/login/IDailyLoginUIService.h"

namespace Tovak {

using namespace Engine;

namespace {

constexpr int LastDay = 6;
constexpr double SelectDelay = 2; // seconds in which a claim is enjoyed before the next day is shown

IDailyLoginRewardsService& Login()
{
    return Service<IDailyLoginRewardsService>();
}

// Shows the days of the cycle, and claims the one that is open.
class DailyLoginRewardUIController : public ServiceScreen<IDailyLoginUIService>
{
public:
    void Describe(Fields& fields) override;
    void OnStart() override;
    void BeforeFeedbacks(bool isIn) override;

private:
    void SelectDay(int day);
    void SelectSoon(int day);
    Routine SelectAfterDelay(int day);
    void ShowDays();
    void SetClaimButtonAvailability(int day);
    void UpdateProgressBar(int day);
    void UpdateTimer(TimeSpan timeRemaining);
    void OnClaimButton();
    void OnLastClaimedDayUpdated(int last);
    void OnLastUnlockedDayUpdated(int last) { SelectSoon(last); }
    void OnRewardsUpdated();

    std::vector<Ref<ButtonWithFeedbacks>> dayButtons;
    std::vector<Ref<SceneObject>> dayFrames, dayTicks; // of the selected day, and of those that were claimed
    Ref<Slider> dayProgressBar;
    Ref<ButtonWithFeedbacks> claimButton;
    Ref<Label> claimButtonText, dayLabelText, timerText;
    Vec3 claimedRotation{0};
    std::vector<Ref<DailyRewardSlotUI>> rewardSlots;
    LocalizedText dayLabelLocalizedString, claimedLocalizedString, claimLocalizedString, timerLocalizedText;
    Ref<FeedbackSequence> claimFeedbacks;

    int selectedDay = 0;
    RoutineHandle selectDayRoutine;
};

const RegisterComponent<DailyLoginRewardUIController> registration("DailyLoginRewardUIController");

} // namespace

void DailyLoginRewardUIController::Describe(Fields& f)
{
    ServiceScreen::Describe(f);
    f("dayButtons", dayButtons)("dayFrames", dayFrames)("dayTicks", dayTicks);
    f("dayProgressBar", dayProgressBar)("claimButton", claimButton)("claimButtonText", claimButtonText);
    f("claimedRotation", claimedRotation)("rewardSlots", rewardSlots)("dayLabelText", dayLabelText);
    f("timerText", timerText)("dayLabelLocalizedString", dayLabelLocalizedString);
    f("claimedLocalizedString", claimedLocalizedString)("claimLocalizedString", claimLocalizedString);
    f("timerLocalizedText", timerLocalizedText)("claimFeedbacks", claimFeedbacks);
    const auto areDays = [](const auto& list) { return list.size() == LastDay + 1; };
    f.Check(areDays(dayButtons) && areDays(dayFrames) && areDays(dayTicks), "dayButtons",
            "one for each of the 7 days, as dayFrames and dayTicks");
}

void DailyLoginRewardUIController::OnStart()
{
    ServiceScreen::OnStart();
    for (int day = 0; day <= LastDay; ++day)
        dayButtons[static_cast<size_t>(day)]->AddListenerBeforeFeedbacks(this,
                                                                         [this, day] { SelectDay(day); });
    claimButton->AddListenerBeforeFeedbacks(this, &DailyLoginRewardUIController::OnClaimButton);
}

void DailyLoginRewardUIController::BeforeFeedbacks(bool isIn)
{
    auto& login = Login();
    login.OnRewardsUpdated().RemoveAllOf(this);
    login.OnLastClaimedDayUpdated().RemoveAllOf(this);
    login.OnLastUnlockedDayUpdated().RemoveAllOf(this);
    login.OnUnlockRemainingTimeUpdated().RemoveAllOf(this);
    selectDayRoutine.Stop();
    if (!isIn)
        return;
    login.OnRewardsUpdated().Add(this, &DailyLoginRewardUIController::OnRewardsUpdated);
    login.OnLastClaimedDayUpdated().Add(this, &DailyLoginRewardUIController::OnLastClaimedDayUpdated);
    login.OnLastUnlockedDayUpdated().Add(this, &DailyLoginRewardUIController::OnLastUnlockedDayUpdated);
    login.OnUnlockRemainingTimeUpdated().Add(this, &DailyLoginRewardUIController::UpdateTimer);
    UpdateTimer(login.GetRemainingTimeForUnlockNext());
    const int day = std::clamp(login.LastClaimedDay() + 1, 0, LastDay);
    SelectDay(day);
    UpdateProgressBar(day);
}

void DailyLoginRewardUIController::SelectDay(int day)
{
    selectDayRoutine.Stop();
    Log::Info("Select day " + std::to_string(day));
    const auto rewards = Login().GetRewardsOfTheDay(day);
    dayLabelText->SetText(dayLabelLocalizedString, {day + 1});
    for (size_t i = 0; i < rewardSlots.size(); ++i)
        if (i < rewards.size())
            rewardSlots[i]->Init(rewards[i], Login().LastUnlockedDay() == day);
        else
            rewardSlots[i]->Init(nullptr, false);
    selectedDay = day;
    SetClaimButtonAvailability(day);
    ShowDays();
}

void DailyLoginRewardUIController::SelectSoon(int day)
{
    selectDayRoutine.Stop();
    day = std::clamp(day, 0, LastDay);
    if (parent->IsActive())
        selectDayRoutine = StartRoutine(SelectAfterDelay(day));
    else
        SelectDay(day);
}

Routine DailyLoginRewardUIController::SelectAfterDelay(int day)
{
    co_await Seconds(SelectDelay);
    SelectDay(day);
}

void DailyLoginRewardUIController::ShowDays()
{
    for (int day = 0; day <= LastDay; ++day) {
        dayFrames[static_cast<size_t>(day)]->SetActive(day == selectedDay);
        dayTicks[static_cast<size_t>(day)]->SetActive(day <= Login().LastClaimedDay());
    }
}

void DailyLoginRewardUIController::SetClaimButtonAvailability(int day)
{
    const bool isClaimed = Login().LastClaimedDay() >= day;
    claimButton->SetButtonInteractable(!isClaimed && day == Login().LastUnlockedDay());
    claimButtonText->SetText(isClaimed ? claimedLocalizedString : claimLocalizedString);
    claimButtonText->Object().SetLocalRotation(FromEuler(isClaimed ? claimedRotation : Vec3(0)));
}

void DailyLoginRewardUIController::UpdateProgressBar(int day)
{
    dayProgressBar->SetValue(static_cast<float>(std::clamp(day, 0, LastDay)) / LastDay);
}

void DailyLoginRewardUIController::UpdateTimer(TimeSpan timeRemaining)
{
    const TimeParts time(timeRemaining);
    if (timeRemaining == TimeSpan::zero())
        timerText->SetText("");
    else if (time.days == 1)
        timerText->SetText(timerLocalizedText, {23, 59});
    else if (time.hours != 0 || time.minutes != 0)
        timerText->SetText(timerLocalizedText, {time.hours, time.minutes});
    else
        timerText->SetText(timerLocalizedText, {0, 1});
}

void DailyLoginRewardUIController::OnClaimButton()
{
    if (selectedDay != Login().LastUnlockedDay() || selectedDay <= Login().LastClaimedDay())
        return; // a second tap
    for (const auto& slot : rewardSlots)
        slot->PlayGrantRewardParticles();
    Utils::PlayInRealTime(claimFeedbacks);
    Login().ClaimCurrentRewards();
    SaveProgress();
}

void DailyLoginRewardUIController::OnLastClaimedDayUpdated(int last)
{
    SetClaimButtonAvailability(selectedDay);
    ShowDays();
    UpdateProgressBar(last + 1);
    SelectSoon(last + 1);
}

void DailyLoginRewardUIController::OnRewardsUpdated()
{
    UpdateProgressBar(0);
    SelectDay(0);
}

} // namespace Tovak
