/*
 * Runs the offer between sub-maps: a button opens it, a countdown limits it, and a restore, a
 * closed ad, the close button or time running out ends it. BeforeFeedbacks does the one-time Setup
 * and resets the view, then EnableRestoreTabs opens and closes the offer, moving pause, countdown,
 * blur and tabs together. The tabs stop and resume the countdown through their events. Init must
 * run before each showing, as it alone can make the restore button usable again.
 */
#include "game/ui/screens/midlevel/MidLevelUIController.h"

#include "engine/content/Fields.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "game/campaign/ITutorialService.h"
#include "game/core/ServiceProvider.h"
#include "game/core/camera/ICameraService.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/popups/IConfirmUIPanelService.h"
#include "game/ui/screens/midlevel/MidLevelTabUIControlle.h"

namespace Tovak {

using namespace Engine;

namespace {
const RegisterComponent<MidLevelUIController> registration("MidLevelUIController");
}

void MidLevelUIController::Describe(Fields& f)
{
    UIScreenController::Describe(f);
    f("selectionUIParent", selectionUIParent)("restoreButton", restoreButton)("closeButton", closeButton);
    f("waitTime", waitTime)("timerText", timerText)("localizedTimerText", localizedTimerText);
    f("midLevelData", midLevelData)("tabs", tabs);
    f.Check(midLevelData != nullptr, "midLevelData", "the name of a MidLevelData");
    // EnableRestoreTabs calls tabs.front(), which is undefined on an empty vector.
    f.Check(!tabs.empty(), "tabs", "at least one");
}

void MidLevelUIController::OnStart()
{
    ServiceProvider::AddOrReplaceService<IMidLevelUIScreenService>(this);
}

void MidLevelUIController::OnDestroyed()
{
    ServiceProvider::RemoveService<IMidLevelUIScreenService>();
}

void MidLevelUIController::Init()
{
    restoreButton->SetButtonInteractable(Service<ITutorialService>().FirstLevelTutorialPassed());
}

void MidLevelUIController::Setup()
{
    // exchange returns the old flag: false the first time, so the tabs are hooked up, and true
    // afterwards, so no listener is added twice.
    if (std::exchange(isInited, true))
        return;
    for (const auto& tab : tabs) {
        tab->Init(midLevelData);
        tab->OnRestoreButton.Add(this, &MidLevelUIController::PauseTimerCoroutine);
        tab->OnRestoreButtonCanceled.Add(this, &MidLevelUIController::ContinueTimerCoroutine);
        tab->OnSelect.Add(this, &MidLevelUIController::OnTabSelected);
        tab->OnAdClosed.Add(this, &MidLevelUIController::OnAdClosed);
        tab->Enable(false);
    }
    restoreButton->AddListenerBeforeFeedbacks(this, [this] { EnableRestoreTabs(true); });
    closeButton->AddListenerBeforeFeedbacks(this, [this] { EnableRestoreTabs(false); });
}

void MidLevelUIController::BeforeFeedbacks(bool isIn)
{
    Setup();
    countdown.Pause();
    // Dropped on the way in as well, so that repeated showings leave one subscription.
    midLevelData->OnRestored.RemoveAllOf(this);
    if (isIn) {
        ShowOffer(false);
        midLevelData->OnRestored.Add(this, &MidLevelUIController::OnRestored);
    } else
        Service<IConfirmUIPanelService>().Disable();
}

void MidLevelUIController::OnTransitionFinished(bool isIn)
{
    if (!isIn)
        pause.Release();
}

void MidLevelUIController::ShowOffer(bool show)
{
    restoreButton->Object().SetActive(!show);
    selectionUIParent->SetActive(show);
}

// Closing can be asked for more than once, as by a restore and then the ad's end, so each step
// here must bear repeating.
void MidLevelUIController::EnableRestoreTabs(bool enable)
{
    ShowOffer(enable);
    if (enable)
        pause.Hold();
    else
        pause.Release();
    // Each opening starts from the full waitTime, 5 seconds by default, whatever was left before.
    countdown.Set(waitTime);
    tabs.front()->Enable(enable);
    Service<ICameraService>().ActivateCameraBlur(enable);
    if (enable)
        countdown.Continue();
    else
        countdown.Pause();
    restoreButton->SetButtonInteractable(false);
}

void MidLevelUIController::OnTabSelected(MidLevelTabUIControlle& selected)
{
    // Enable(false) doesn't raise OnSelect, so this can't call itself again.
    for (const auto& tab : tabs)
        if (tab.Get() != &selected)
            tab->Enable(false);
}

void MidLevelUIController::UpdateTimer(int timer)
{
    timerText->SetText(localizedTimerText, {timer});
}

} // namespace Tovak
