/*
 * Wires up a panel of cheat buttons once, in OnCreated, and keeps no state but the references to
 * its widgets. The opening and closing buttons share Toggle. The other buttons act before their
 * feedbacks play, and look up the manager or service they need at the moment of the press.
 */
#include "engine/content/Fields.h"
#include "engine/log/Log.h"
#include "engine/scene/World.h"
#include "game/core/ServiceProvider.h"
#include "game/liveops/ITumbraPassService.h"
#include "game/liveops/login/DailyLoginRewardManager.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/screens/hub/HubUIController.h"

using namespace Engine;

namespace Tovak {

namespace {

// The developers' panel, which the hub's own button opens unless content names another.
class CheatsUIController : public Component
{
public:
    void Describe(Fields& f) override
    {
        f("toggleCheatsButton", toggleCheatsButton)("cheatsParent", cheatsParent)("closeButton", closeButton);
        f("resetDailyRewardButton", resetDailyRewardButton)("resetMissionsButton", resetMissionsButton);
        f("activateGoldenPassButton", activateGoldenPassButton);
        f("finishCurrentTumbraPassMissionButton", finishCurrentTumbraPassMissionButton);
    }
    void OnCreated() override
    {
        // A button set in content wins. The hub's is taken only if none was set and a hub stands
        // among the parents; failing both, the reference stays null and no opening listener is
        // added.
        if (const auto* hub = FindInParents<HubUIController>(); hub && !toggleCheatsButton)
            toggleCheatsButton = hub->CheatsButton();
        if (toggleCheatsButton)
            toggleCheatsButton->Clicked.Add(this, &CheatsUIController::Toggle);
        closeButton->AddListenerAfterFeedbacks(this, &CheatsUIController::Toggle);
        resetDailyRewardButton->AddListenerBeforeFeedbacks(this, [this] {
            // The manager is looked up at each press rather than kept, so the panel also works in
            // a world that has none.
            if (auto* login = GetWorld().Find<DailyLoginRewardManager>())
                login->InitDailyRewards();
            Log::Info("DAILY REWARDS RESET");
        });
        resetMissionsButton->AddListenerBeforeFeedbacks(this, [] { Log::Info("DAILY MISSIONS RESET"); });
        activateGoldenPassButton->AddListenerBeforeFeedbacks(this, [] {
            Service<ITumbraPassService>().ActivateGoldenPass();
            Log::Info("ACTIVATE GOLDEN PASS");
        });
        finishCurrentTumbraPassMissionButton->AddListenerBeforeFeedbacks(this, [] {
            Service<ITumbraPassService>().FinishCurrentMission();
            Log::Info("FINISH MISSION");
        });
    }

private:
    // One handler serves both ways because it reads the panel's own flag: active becomes inactive,
    // and the next call turns it back.
    void Toggle() { cheatsParent->SetActive(!cheatsParent->IsActiveSelf()); }

    Ref<Button> toggleCheatsButton;
    Ref<SceneObject> cheatsParent;
    Ref<ButtonWithFeedbacks> closeButton, resetDailyRewardButton, resetMissionsButton,
        activateGoldenPassButton, finishCurrentTumbraPassMissionButton;
};

const RegisterComponent<CheatsUIController> registration("CheatsUIController");

} // namespace

} // namespace Tovak
