#include "game/campaign/levels/BossInGameState.h"

#include "engine/audio/Sound.h"
#include "engine/scene/SceneObject.h"
#include "game/bosses/common/IBossController.h"
#include "game/campaign/IInGameManager.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/campaign/ITutorialService.h"
#include "game/campaign/MapInfo.h"
#include "game/campaign/levels/BossSources.h"
#include "game/campaign/maps/LevelData.h"
#include "game/campaign/maps/MapRoot.h"
#include "game/campaign/spawning/BossSpawnPoint.h"
#include "game/campaign/spawning/SimpleAddressablesSpawnable.h"
#include "game/combat/targets/DazuAttackable.h"
#include "game/core/CoroutinesHandler.h"
#include "game/core/IEventAggregator.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/audio/IAudioService.h"
#include "game/core/camera/ICameraService.h"
#include "game/core/pools/ISpawnable.h"
#include "game/core/stats/IStatsService.h"
#include "game/items/rewards/RewardContainer.h"
#include "game/online/SaveProgress.h"
#include "game/online/analytics/IGameAnalyticsService.h"
#include "game/ui/framework/navigator/ScreensActivityTracker.h"
#include "game/ui/screens/hud/IInGameUIService.h"
#include "game/ui/screens/result/IResultUIservice.h"

using namespace Engine;

namespace Tovak {

namespace {

constexpr float BossMusicFade = 0.75f, MapMusicFade = 0.5f; // seconds
constexpr float SpawnRadius = 1;

void PlayMapMusic()
{
    const auto map = Service<IMapsManagerService>().ActiveMapInfo();
    Service<IAudioService>().FadeMusicOutIn(MapMusicFade, map->GetMapAudio(), map->volume);
}

} // namespace

BossInGameState::BossInGameState(InGameStateMachine& stateMachine, std::shared_ptr<BossSources> bosses)
    : FightInGameState(stateMachine, true), bosses(std::move(bosses))
{
}

void BossInGameState::OnEnter()
{
    startAudio = false;
    Service<ICameraService>().EnableBossMapCameraOffset(true);
    FightInGameState::OnEnter();
    Service<IEventAggregator>().Subscribe<OnBossDeathEventArgs>(this);
    TransitionData transition{.targetScreen = Service<IInGameUIService>().GetController(),
                              .playNewFeedbacksIn = true};
    if (stateMachine.GetBlackboardValue<bool>(IS_START)) { // straight from the loading screen
        stateMachine.SetBlackBoardValue(IS_START, false);
        ScreensActivityTracker::Instance()->MoveForward(transition);
    } else {
        transition.transitionType = TransitionType::MOVE_BACKWARD_TILL_LATEST;
        ScreensActivityTracker::Instance()->MoveBackTillScreen(transition);
    }
    Service<IEventAggregator>().Invoke(this, OnSubMapStart{true});
    SpawnBoss();
    routinesHandler->StartRoutine(Countdown());
    lastUnlockedLevel = Service<IMapsManagerService>().LastUnlockedLevelIndex();
    LoadMusic();
}

SimpleAddressablesSpawnable& BossInGameState::ChosenBoss() const
{
    if (!Service<ITutorialService>().FirstLevelTutorialPassed())
        return *bosses->tutorialBossSpawnable;
    return *bosses->bossSpawnables.at(static_cast<size_t>(stateMachine.GetBlackboardValue<int>(BOSS_INDEX)));
}

void BossInGameState::SpawnBoss()
{
    const BossSpawnPoint* place = Service<ITracker<BossSpawnPoint>>().GetRandom();
    if (!place)
        throw std::logic_error("The arena has no place for its boss");
    MapRoot& arena = Service<IMapsManagerService>().GetCurrentMapRoot();
    ISpawnable& boss = *ChosenBoss().Spawn(place->Object(), SpawnRadius, &arena.Object());
    boss.Transform().Find<IBossController>()->OnSpawn();
}

void BossInGameState::LoadMusic()
{
    bosses->bossAudioClipReference.GetAsset([this](const std::shared_ptr<Asset>& clip) {
        if (!isActive) // left before it was loaded
            return;
        bossAudioClip = std::dynamic_pointer_cast<Sound>(clip);
        if (startAudio)
            PlayMusic();
    });
}

void BossInGameState::PlayMusic()
{
    if (bossAudioClip && !gameHasEnded)
        Service<IAudioService>().FadeMusicOutIn(BossMusicFade, bossAudioClip, bosses->bossMusicVolume);
}

Routine BossInGameState::Countdown()
{
    Service<IInGameUIService>().EnableCountdownTxt(true, true, false);
    Service<IInGameUIService>().UpdateCountdownTxt(-1, false);
    if (Service<IMapsManagerService>().CurrentSubMapIndex() > 0)
        co_await Seconds(1);
    startAudio = true;
    PlayMusic();
    co_await Seconds(1);
    co_await NextFrame();
    Service<IEventAggregator>().Invoke(this, OnMapCountDownEndEventArgs());
    Service<IEventAggregator>().Invoke(this, OnMapCountDownStartEventArgs());
    co_await Count(false);
    Service<IMapsManagerService>().DisablePreviousSubMap();
    StartPlay();
}

void BossInGameState::Handler(const void*, const OnBossDeathEventArgs&)
{
    Service<IGameAnalyticsService>().OnLevelCompletedSP();
    if (!isActive || std::exchange(gameHasEnded, true)) // the hero fell first
        return;
    PlayMapMusic();
    Service<IEventAggregator>().Invoke(this, OnSubMapWinConditionReached());
    ShowRewards();
    ReportFeats();
    routinesHandler->StartRoutine(SaveWin());
}

// The next level and his experience are still to come: a save without them would pay this one again.
Routine BossInGameState::SaveWin()
{
    co_await NextFrame();
    SaveProgress();
}

void BossInGameState::ShowRewards()
{
    const auto& maps = Service<IMapsManagerService>();
    auto& tutorial = Service<ITutorialService>();
    const auto level = maps.GetSelectedLevelData();
    const int index = maps.SelectedLevelIndex();
    const Difficulty difficulty = maps.GetDifficultyFromLevel(index);
    const bool isTutorial = !tutorial.FirstLevelTutorialPassed();
    IResultUIservice::Rewards rewards;
    if (isTutorial) {
        rewards = level->GetPreMatchRewards(difficulty);
        rewards.push_back(std::make_shared<RewardContainer>(tutorial.GetTutorialContainer(), false, 1));
    } else
        rewards = level->GetAllRewards(difficulty);
    auto& result = Service<IResultUIservice>();
    result.InitSuccessResult(index, lastUnlockedLevel, rewards, level, isTutorial);
    ScreensActivityTracker::Instance()->MoveForward(
        {.targetScreen = result.Controller(), .playNewFeedbacksIn = true});
    if (isTutorial)
        Service<IEventAggregator>().Invoke(this, OnFirstLevelTutorialFinishedEventArgs());
}

void BossInGameState::ReportFeats()
{
    if (Service<IInGameManager>().GetPowerUpsCollected() == 0)
        Service<IStatsService>().Report(StatKey::NO_POWER_UP, 1);
    if (!Service<IMasterManagerService>().Dazu()->Find<DazuAttackable>()->LostHP)
        Service<IStatsService>().Report(StatKey::PERFECT_GAME, 1);
}

void BossInGameState::OnDefeat()
{
    PlayMapMusic();
}

void BossInGameState::OnExit()
{
    Service<IEventAggregator>().Unsubscribe<OnBossDeathEventArgs>(this);
    FightInGameState::OnExit();
    SaveProgress();
    bossAudioClip.reset();
    bosses->bossAudioClipReference.ReleaseAsset(true);
    bosses->tutorialBossSpawnable->Clear();
    for (const auto& boss : bosses->bossSpawnables) {
        boss->ClearActive();
        boss->Clear();
    }
}

} // namespace Tovak
