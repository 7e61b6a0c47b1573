#pragma once

#include "engine/math/Math.h"
#include "engine/scene/Event.h"
#include "engine/scene/Ref.h"
#include "game/combat/AttackType.h"
#include "game/core/time/TimerHandle.h"

#include <memory>

namespace Engine {
class AudioSource;
class Sound;
} // namespace Engine

namespace Tovak {

class IBonusManager;
class IBulletManager;
class ITimersManager;
class Inventory;
class Weapon;
class WeaponController;

// One carried weapon in play: its cooldowns and reload, which run among the character's timers, and the
// ammunition that it draws on. Callers ask CanAttackNow before they attack.
class LiveWeaponRecord : public Engine::Trackable
{
public:
    LiveWeaponRecord(std::shared_ptr<Tovak::Weapon> weapon, Tovak::Inventory& inventory,
                     TimerHandle normalTimerHandle, TimerHandle heavyTimerHandle,
                     TimerHandle reloadTimerHandle);
    ~LiveWeaponRecord() override;

    const std::shared_ptr<Tovak::Weapon> Weapon;
    // None for a weapon that is never used up.
    const std::shared_ptr<IBulletManager>& BulletManager() const { return bulletManager; }
    // None until the weapon's model is spawned.
    Tovak::WeaponController* WeaponController() const { return weaponController.Get(); }
    void SetWeaponController(Tovak::WeaponController* controller);

    Engine::Event<> OnCooldownFinished, OnHeavyCooldownFinished, OnReloadStarted, OnReloadFinished;
    Engine::Event<float> OnCooldownRemainingTimeUpdated, OnHeavyCooldownRemainingTimeUpdated; // seconds
    Engine::Event<float> OnReloadTimeUpdated; // the share that is left, from 1 to 0
    Engine::Event<> OnActivated, OnDeactivated;

    bool CanAttackNow() const;
    bool CanBeUsed() const; // there is a bullet left, if it needs any
    float RemainingCooldown() const;
    float RemainingHeavyAttackCooldown() const;
    float GetReloadTime() const; // seconds

    void StartAttack(AttackType attackType, float bonusRangePerc, Engine::Vec3 direction);
    void StartCooldown(AttackType attackType);          // NORMAL or HEAVY
    bool StartReload(Engine::AudioSource* audioSource); // true also while it reloads already

    void EnableRender(); // in hand
    void DisableRender();
    void Enable() {}
    void Disable(); // put away, it doesn't go on reloading
    void Reset();   // drops all listeners
    void Dispose(); // destroys the weapon's model

private:
    void StartTimer(TimerHandle handle, float delay, Engine::Event<>& finished,
                    Engine::Event<float>& updated);
    void Tell(Engine::Event<>& event) const;
    void ShowModel(bool shown);

    Engine::Ref<Tovak::Inventory> inventory;
    Engine::Ref<Tovak::WeaponController> weaponController;
    bool hasModel = false;
    const TimerHandle normalTimerHandle, heavyTimerHandle, reloadTimerHandle;
    Engine::Ref<ITimersManager> timersManager;
    Engine::Ref<IBonusManager> bonusManager;
    std::shared_ptr<IBulletManager> bulletManager;
    std::shared_ptr<Engine::Sound> reloadClip;
};

} // namespace Tovak
