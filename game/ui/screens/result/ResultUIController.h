#pragma once

#include "engine/text/Localization.h"
#include "game/ui/framework/navigator/UIScreenController.h"
#include "game/ui/screens/result/IResultUIservice.h"

namespace Engine {
class Image;
class Label;
class Sprite;
} // namespace Engine

namespace Tovak {

class AdsButtonController;
class ButtonWithFeedbacks;
class Container;
class DefeatReview;
class RewardSlotUI;
struct RemoteGameConfig;

// How a level or a match ended: it grants the rewards that it shows, and leads on.
class ResultUIController : public UIScreenController, public IResultUIservice
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnStart() override;
    void OnDestroyed() override;

    IUIScreenController& Controller() override { return *this; }
    void InitSuccessResult(int level, int lastUnlockedLevel, const Rewards& rewards,
                           std::shared_ptr<LevelData> levelData, bool isTutorial) override;
    void InitFailResult(int level, std::shared_ptr<MapInfo> mapInfo) override;
    void InitMultiResult(int position, int rankBonus, const Rewards& rewards) override;

    void BeforeFeedbacks(bool isIn) override;
    void OnTransitionFinished(bool isIn) override;

private:
    void ShowLayout(bool isSuccess, bool isMulti, const std::shared_ptr<Engine::Sprite>& background);
    void Celebrate(bool hasWon) const;
    Engine::Routine CountRankPoints(int points);
    void ShowLevel(Engine::Label& levelText, Engine::Label& themeText, int level, const MapInfo& mapInfo);
    void SetupRewards(const Rewards& rewards, bool isReplay, bool forceNotInteractable);
    void Grant(Reward& reward);
    void OnAdsButton();
    void OnAdRewarded();
    void EnableAdsButtons(bool enable);
    Engine::Routine ShowWarningPopUp();
    void OnContainerOpened();
    void OnRemoteConfig(int code, const RemoteGameConfig& config);

    Engine::Ref<Engine::Image> backgroundImage;
    Engine::Ref<Engine::SceneObject> successResultParent, successResultInner, successButtonsParent,
        tutorialButtonsParent;
    Engine::Ref<Engine::Label> succesLevelText, successThemeText;
    std::vector<Engine::Ref<RewardSlotUI>> rewardSlots;
    Engine::Ref<ButtonWithFeedbacks> successAdsButton, successMapButton, successNextButton, tutorialOkButton;
    Engine::Ref<AdsButtonController> successAdsController;
    std::shared_ptr<Engine::Sprite> successBackgroundSprite;
    Engine::LocalizedText localizedNextText, localizedLastAgainText; // no level follows the last one

    Engine::Ref<Engine::SceneObject> multiResultInner, multiWinnerParent, multiOthersParent;
    std::shared_ptr<Engine::Sprite> multiBackgroundSprite;
    Engine::Ref<ButtonWithFeedbacks> multiAgainButton, multiReturnButton, multiAdsButton;
    Engine::Ref<Engine::Label> multiPositionText, multiRankText;
    Engine::LocalizedText localizedRankText; // with the points

    Engine::Ref<Engine::SceneObject> failResultParent;
    Engine::Ref<Engine::Label> failLevelText, failThemeText;
    Engine::Ref<ButtonWithFeedbacks> failReplayButton, failMapButton;
    std::shared_ptr<Engine::Sprite> failBackgroundSprite;
    Engine::Ref<DefeatReview> defeatReview;

    Engine::Ref<ButtonWithFeedbacks> hubButton;
    Engine::Ref<Engine::FeedbackSequence> completedFailedFeedbacks, completedSucceedFeedbacks;
    Engine::LocalizedText localizedLevelText;
    Engine::Ref<Engine::SceneObject> containerInventoryFullPopUp;
    float popUpWarningDelay = 1; // seconds

    std::vector<Engine::Ref<RewardSlotUI>> newlyGranted; // they have yet to fly to their counters
    int newRankPoints = 0;                               // that have yet to be counted up
    std::shared_ptr<Container> currentContainer;         // found no slot
    Engine::RoutineHandle warningRoutine;
};

} // namespace Tovak
