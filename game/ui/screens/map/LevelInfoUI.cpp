#include "game/ui/screens/map/LevelInfoUI.h"

#include "engine/content/Fields.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/campaign/MapInfo.h"
#include "game/campaign/maps/LevelData.h"
#include "game/core/ServiceProvider.h"
#include "game/items/rewards/Reward.h"
#include "game/ui/framework/Show.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/rewards/RewardComparer.h"
#include "game/ui/framework/rewards/RewardSlotUI.h"

namespace Tovak {

using namespace Engine;

namespace {
const RegisterComponent<LevelInfoUI> registration("LevelInfoUI");
}

void LevelInfoUI::Describe(Fields& f)
{
    transition.Describe(f);
    f("levelInfoImage", levelInfoImage)("levelText", levelText)("mapNameText", mapNameText);
    f("levelDifficultyText", levelDifficultyText)("startButton", startButton)("closeButton", closeButton);
    f("backgroundButton", backgroundButton)("rewardSlots", rewardSlots);
    f("localizedLevelText", localizedLevelText)("lockedNote", lockedNote);
}

void LevelInfoUI::OnStart()
{
    closeButton->AddListenerBeforeFeedbacks(this, &LevelInfoUI::TransitionOut);
    backgroundButton->Clicked.Add(this, &LevelInfoUI::TransitionOut);
}

void LevelInfoUI::Init(std::shared_ptr<LevelData> levelData, Difficulty difficulty,
                       const LocalizedText& difficultyLocalizedString, int levelIndex,
                       std::function<void()> StartMap)
{
    const int unlocked = Service<IMapsManagerService>().LastUnlockedLevelIndex();
    levelText->SetText(localizedLevelText, {std::to_string(levelIndex + 1)}); // players count from 1
    mapNameText->SetText(levelData->mapInfo->localizedMapName);
    levelDifficultyText->SetText(difficultyLocalizedString);
    levelInfoImage->SetSprite(levelData->levelInfoImage);
    ShowRewards(*levelData, difficulty, levelIndex < unlocked);
    startButton->SetButtonInteractable(levelIndex <= unlocked);
    Show(lockedNote, levelIndex > unlocked);
    this->StartMap = std::move(StartMap);
}

void LevelInfoUI::ShowRewards(const LevelData& levelData, Difficulty difficulty, bool isWon)
{
    auto rewards = levelData.GetPreMatchRewards(difficulty);
    std::stable_sort(rewards.begin(), rewards.end(), RewardComparer());
    for (size_t i = 0; i < rewardSlots.size(); ++i) {
        const bool isUsed = i < rewards.size();
        if (isUsed)
            rewardSlots[i]->Setup(rewards[i], !isWon || !LevelData::PaysOnce(*rewards[i]));
        rewardSlots[i]->Activate(isUsed);
    }
}

void LevelInfoUI::TransitionIn()
{
    transition.Open();
    startButton->ClearAllListeners();
    startButton->AddListenerBeforeFeedbacks(this, transition.AnswerAfterClosing(StartMap));
}

} // namespace Tovak
