#pragma once

#include "engine/scene/Component.h"
#include "game/core/ISubscriber.h"
#include "game/core/events/CombatEvents.h"
#include "game/core/events/MapEvents.h"
#include "game/core/events/TutorialEvents.h"
#include "game/core/input/HeldKeys.h"

#include <vector>

namespace Tovak {

class IAttackable;
class SpawnableController;

// Plays a level through mouse and keys, as a steady beginner would: walks to the nearest enemy,
// strikes or shoots, leaves the signs on the ground, and rolls away when hurt. Without enemies he picks up
// what lies about. For trying out levels and their balance.
class AutomaticPlayer : public Engine::Component,
                        public ISubscriber<OnMapStarPlayEventArgs>,
                        public ISubscriber<OnSubMapExit>,
                        public ISubscriber<OnCombatTutorialEnableMovementEventArgs>,
                        public ISubscriber<OnCombatTutorialAboutToFinishedEventArgs>,
                        public ISubscriber<OnDazuDeathEventArgs>,
                        public ISubscriber<OnBossDeathEventArgs>,
                        public ISubscriber<OnWaitingForRevivalEventArgs>,
                        public ISubscriber<OnSubMapTransitionStarted>
{
public:
    bool takesOffers = false; // to be healed and revived, as long as the gems last
    bool isTireless = false;  // each wound heals at once: to come through whatever the balance is

    // How it went so far: for each sub-map the seconds of play, the hit points that were lost and the
    // longest wait for an enemy, before the last the boss, then the end: "41s-35(3) ChesterBoss 52s-60(0)
    // lost".
    std::string Report() const;

    void OnEnabled() override;
    void OnUpdate() override;
    void OnDisabled() override;

    void Handler(const void* sender, const OnMapStarPlayEventArgs& e) override;
    void Handler(const void* sender, const OnSubMapExit& e) override;
    void Handler(const void* sender, const OnCombatTutorialEnableMovementEventArgs& e) override;
    void Handler(const void* sender, const OnCombatTutorialAboutToFinishedEventArgs& e) override;
    void Handler(const void* sender, const OnDazuDeathEventArgs& e) override;
    void Handler(const void* sender, const OnBossDeathEventArgs& e) override;
    void Handler(const void* sender, const OnWaitingForRevivalEventArgs& e) override;
    void Handler(const void* sender, const OnSubMapTransitionStarted& e) override;

private:
    struct Round
    {
        double seconds = 0;
        int lost = 0; // hit points
        float wait = 0, longestWait = 0;
        std::string boss;
    };

    static constexpr float ChestHeight = 1;

    static bool IsOfferedRevival(); // it presses nothing then
    static Engine::SceneObject& Dazu();
    void Begin();
    void Stop();
    void NoteRound(float seconds, const IAttackable* enemy); // who is nearest, or none
    IAttackable* NearestEnemy() const;                       // or none
    const SpawnableController* PickUpWithin(float distance); // the nearest, or none
    Engine::Vec3 WayOut() const; // of where a blow will fall; zero when he is safe
    bool Sees(const IAttackable& enemy) const;
    void Fight(const IAttackable& enemy);
    void WalkTo(Engine::Vec3 place);
    void Attack(Engine::Vec3 target);
    void TakeWeapon();
    Engine::Routine Revive();

    std::vector<Round> rounds;
    std::string end;
    bool isPlaying = false;
    float untilAttack = 0, untilRoll = 0, rolling = 0, untilLook = 0; // seconds
    Engine::Ref<SpawnableController> pickUp;
    int hitPoints = 0; // in the last frame
    HeldKeys keys;
};

} // namespace Tovak
