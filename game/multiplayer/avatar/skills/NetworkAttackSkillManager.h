#pragma once

#include "engine/net/Networked.h"
#include "engine/net/RolledBack.h"
#include "game/combat/IAttackSkillManager.h"
#include "game/core/IActivatable.h"
#include "game/core/IResetable.h"
#include "game/multiplayer/avatar/body/IRespawnable.h"

#include <optional>

namespace Engine {
class Animator;
}

namespace Tovak {

class IAnimEventPlayer;
class IAttackable;
class Inventory;
class NetworkAnimatorSyncer;
class Weapon;

// Lets a player of a match throw the weapon of a skill. Until it has left his hand he does nothing else.
class NetworkAttackSkillManager : public Engine::NetworkBehaviour,
                                  public IAttackSkillManager,
                                  public IResetable,
                                  public IActivatable,
                                  public IRespawnable
{
public:
    void OnCreated() override;
    void OnSpawned() override;

    bool IsPerformingSkill() const override { return isPerformingSkill; }
    // Throws the inventory's active skill weapon, which the caller has chosen.
    bool PerformWeaponSkill(uint16_t weaponGUID) override;
    void Activate(bool active) override; // off it drops what it held
    void _Reset() override { EndThrow(); }
    void OnRespawn() override { EndThrow(); }
    void OnDeath() override {}

private:
    void OnThrow();
    void DoDamageGrenade(IAttackable& target, std::optional<Engine::Vec3> direction, const Weapon& thrown,
                         float multiplier);
    void OnMovementStateChanged(float speed);
    void EndThrow();

    Engine::Networked<bool> isPerformingSkill{this, "IsPerformingSkill"};

    Engine::RolledBack<bool> isActive{this};
    Engine::Ref<NetworkAnimatorSyncer> animatorSyncer;
    Engine::Ref<IAnimEventPlayer> animEventPlayer;
    Engine::Ref<Engine::Animator> animator;
    Engine::Ref<Inventory> inventory;
    Engine::Ref<IAttackable> attackable;
};

} // namespace Tovak
