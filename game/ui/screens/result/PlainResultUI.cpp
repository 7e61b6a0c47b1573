#include "engine/content/Fields.h"
#include "engine/ui/Label.h"
#include "game/campaign/maps/LevelData.h"
#include "game/core/ServiceProvider.h"
#include "game/flow/MasterGameManager.h"
#include "game/items/rewards/Reward.h"
#include "game/liveops/IStatsService.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/navigator/UIScreenController.h"
#include "game/ui/screens/result/IResultUIservice.h"

using namespace Engine;

namespace Tovak {

namespace {

// Stands where the result screen will: says how it ended, gives the rewards and leads on.
class PlainResultUI : public UIScreenController, public IResultUIservice
{
public:
    void Describe(Fields& f) override
    {
        UIScreenController::Describe(f);
        f("title", title)("hubButton", hubButton)("nextButton", nextButton)("replayButton", replayButton);
        f("won", won)("lost", lost);
    }
    void OnCreated() override { ServiceProvider::AddOrReplaceService<IResultUIservice>(this); }
    void OnStart() override
    {
        hubButton->AddListenerBeforeFeedbacks(
            this, [] { MasterGameManager::Instance()->OnReturnToHubButtonHandler(); });
        nextButton->AddListenerBeforeFeedbacks(this, [] { MasterGameManager::Instance()->OnNextButton(); });
        replayButton->AddListenerBeforeFeedbacks(this, [] { MasterGameManager::Instance()->OnReplay(); });
    }

    IUIScreenController& Controller() override { return *this; }
    void InitSuccessResult(int, int, const Rewards& rewards, std::shared_ptr<LevelData> levelData,
                           bool) override
    {
        Show(true);
        for (const auto& reward : rewards)
            reward->GrantReward();
        levelData->OnCompleted();
        ServiceProvider::GetService<IStatsService>().Report(StatKey::LEVEL_FINISHED, 1);
    }
    void InitFailResult(int, std::shared_ptr<MapInfo>) override
    {
        Show(false);
        ServiceProvider::GetService<IStatsService>().Report(StatKey::LEVEL_FAILED, 1);
    }
    void InitMultiResult(int, int, const Rewards&) override { Show(true); }

private:
    void Show(bool isWon)
    {
        title->SetText(isWon ? won : lost);
        nextButton->Object().SetActive(isWon);
        replayButton->Object().SetActive(!isWon);
    }

    Ref<Label> title;
    Ref<ButtonWithFeedbacks> hubButton, nextButton, replayButton;
    LocalizedText won, lost;
};

const RegisterComponent<PlainResultUI> registration("PlainResultUI");

} // namespace

} // namespace Tovak
