#pragma once

#include "engine/scene/Event.h"
#include "game/core/ITrackable.h"
#include "game/items/WeaponSubType.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace Engine {
class SceneObject;
class Sprite;
} // namespace Engine

namespace Tovak {

class Effect;
struct OnHitEventArgs;

// Anything that can be hit: heroes, enemies, bosses, props, turrets.
class IAttackable : public ITrackable
{
public:
    virtual Engine::SceneObject& transform() const = 0; // its position is the aim point
    virtual bool IsDead() const = 0;
    virtual void SetIsDead(bool dead) = 0;
    // `damage` has the attacker's bonuses in it; `playerRef` is the attacking player of a match.
    virtual void TakeDamage(int damage, Engine::Vec3 direction, WeaponSubType weaponType, uint8_t team,
                            int playerRef = -1, bool isBossHit = false) = 0;
    virtual void TakeEffects(const std::vector<std::shared_ptr<Effect>>& effects) = 0;
    virtual void Heal(float healPercentage, bool playFeedbacks) = 0; // of the maximum, a fraction
    virtual Engine::Event<Engine::Vec3>& OnDeath() = 0;              // with the killing hit's direction
    virtual Engine::Event<const void*, const OnHitEventArgs&>& OnHit() = 0;
    virtual Engine::Event<int>& OnMaxHpChanged() = 0;
    virtual Engine::Event<int>& OnHpChanged() = 0;
    virtual Engine::Event<>& OnRevive() = 0;
    virtual Engine::SceneObject& HitParticlesTransform() const = 0;
    virtual float ColliderRadius() const = 0;
    virtual Engine::Vec3 IndicatorScale() const = 0;
    virtual Engine::Vec3 IndicatorOffsetY() const = 0;
    virtual bool CanBeTargetted() const = 0;
    virtual float HitStopDuration() const = 0; // seconds
    virtual uint8_t Team() const = 0;
    virtual int CurrentMaxHitPoints() const = 0;
    virtual int HitPoints() const = 0;
    virtual void SetTeam(uint8_t team) = 0;
    virtual Engine::Event<bool>& OnShieldStatusChanged() = 0;
    virtual std::string Name() const = 0; // on a health bar
    virtual void EnableShield(bool enable) = 0;
    virtual void Revive() = 0;
    virtual void Kill(Engine::Vec3 direction) = 0; // without damage, as a kill floor does
    // The frame of its health bar.
    virtual void GetBarSprites(std::shared_ptr<Engine::Sprite>& left,
                               std::shared_ptr<Engine::Sprite>& right) const = 0;
};

} // namespace Tovak
