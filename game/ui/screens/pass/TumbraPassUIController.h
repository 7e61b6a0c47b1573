/*
 * Declares the season pass screen and the state it keeps between openings: the id of the season it
 * was built for and the widgets made from it. Those widgets are built and thrown away together, in
 * Init and DisposeExistingData, while the labels, sliders and containers are bound through
 * Describe.
 */
#pragma once

#include "engine/text/Localization.h"
#include "game/core/time/DateTime.h"
#include "game/ui/framework/navigator/ServiceScreen.h"
#include "game/ui/screens/pass/ITumbraPassUIService.h"
#include "game/ui/screens/pass/TumbraPassRewardUI.h"

#include <vector>

namespace Engine {
class Label;
class ScrollView;
class Slider;
class Template;
} // namespace Engine

namespace Tovak {

class TumbraPassGoldActivatePopUpUIController;
class TumbraPassMissionButtonUI;
class TumbraPassSeasonData;

// Shows the running season: its chain of missions with a free and a golden reward each.
class TumbraPassUIController : public ServiceScreen<ITumbraPassUIService>
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnStart() override;
    void BeforeFeedbacks(bool isIn) override;

private:
    void Subscribe(bool isIn);
    void OnNewSeason(std::shared_ptr<TumbraPassSeasonData> season);
    void Init(const TumbraPassSeasonData& season);
    void DisposeExistingData();
    void EnableMissionsUI(bool isEnabled);
    void UpdateMissionsProgress();
    void SetTumbraPassAvailable();
    void SetGoldenPassActivateButtonState();
    void RefreshCurrentMissionDescription(int index);
    void OnMissionButton(int index);
    void OnMissionCompletedEvent();
    void OnSeasonTimeUpdatedHandler(TimeSpan timeLeft);

    Engine::Ref<Engine::SceneObject> disabledOverlay;
    Engine::Ref<Engine::Label> seasonText, countdownText;
    std::shared_ptr<Engine::Template> rewardUIPrefab, goldenRewardUIPrefab, missionButtonUIPrefab;
    Engine::Ref<Engine::SceneObject> goldenRewardsContainer, freeRewardsContainer, missionButtonsContainer;
    Engine::Ref<Engine::ScrollView> scrollRect;
    Engine::Ref<Engine::Label> missionNumberText, missionDescriptionText, missionProgressText;
    Engine::Ref<Engine::Slider> missionProgressSlider, missionsProgressBar;
    Engine::Ref<ButtonWithFeedbacks> goldenPassActivateButton;
    Engine::Ref<Engine::SceneObject> goldenPassActiveTextObj;
    Engine::Ref<TumbraPassGoldActivatePopUpUIController> goldActivatePopUp;
    Engine::LocalizedText localizedCountdownText;

    // The season the widgets were built for. OnNewSeason compares it with the incoming id to
    // decide on a rebuild.
    std::string currentSeasonId;
    // Two for each mission, golden then free: mission index 3 has entries 6 and 7.
    std::vector<Engine::Ref<TumbraPassRewardUI>> rewards; // of both tracks
    // One for each mission in chain order, so the mission index is also the index here; its size
    // serves as the number of missions.
    std::vector<Engine::Ref<TumbraPassMissionButtonUI>> missionButtons;
};

} // namespace Tovak
