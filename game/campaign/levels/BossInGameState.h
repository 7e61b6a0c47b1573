#pragma once

#include "game/campaign/levels/FightInGameState.h"

namespace Engine {
class Sound;
}

namespace Tovak {

class SimpleAddressablesSpawnable;
struct BossSources;

// The arena: one boss, and the end of the level either way.
class BossInGameState : public FightInGameState, public ISubscriber<OnBossDeathEventArgs>
{
public:
    BossInGameState(InGameStateMachine& stateMachine, std::shared_ptr<BossSources> bosses);
    void OnEnter() override;
    void OnExit() override;

    using FightInGameState::Handler;
    void Handler(const void* sender, const OnBossDeathEventArgs& e) override;

private:
    SimpleAddressablesSpawnable& ChosenBoss() const;
    void SpawnBoss();
    Engine::Routine Countdown();
    void LoadMusic();
    void PlayMusic();
    void OnDefeat() override;
    void ShowRewards();
    void ReportFeats();
    Engine::Routine SaveWin();

    std::shared_ptr<BossSources> bosses;
    int lastUnlockedLevel = 0; // before a win
    bool startAudio = false;   // the countdown has come to the music
    std::shared_ptr<Engine::Sound> bossAudioClip;
};

} // namespace Tovak
