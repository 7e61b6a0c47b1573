#pragma once

#include "game/combat/targets/Attackable.h"
#include "game/core/IResetable.h"

namespace Engine {
class FeedbackSequence;
}

namespace Tovak {

// A turret takes so many hits, however hard they are; a boss's blow destroys it at once.
class TurretAttackable : public Attackable, public IResetable
{
public:
    TurretAttackable() : Attackable(0) {}

    void TakeDamage(int damage, Engine::Vec3 direction, WeaponSubType weaponType, uint8_t team,
                    int playerRef = -1, bool isBossHit = false) override;
    void EnableShield(bool) override {}
    float ColliderRadius() const override { return 0; }
    float HitStopDuration() const override { return 0; }
    std::string Name() const override { return {}; }
    void _Reset() override;

    void Describe(Engine::Fields& fields) override;

private:
    Engine::Ref<Engine::FeedbackSequence> onHitFeedback;
};

} // namespace Tovak
