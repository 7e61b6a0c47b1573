#pragma once

#include "engine/scene/Component.h"
#include "game/combat/props/IEnvironmentAdapter.h"

namespace Tovak {

class EnvironmentAttackable;

// Joins a prop to the match that is played around it.
class NetworkEnvironmentAttackableAdapter : public Engine::Component, public IEnvironmentAdapter
{
public:
    void OnCreated() override;
    bool IsServer() const override;
    bool IsSeen() const override;
    void OnDeath(int killer, WeaponSubType weaponSubType, Engine::Vec3 direction) override;

private:
    Engine::Ref<EnvironmentAttackable> environmentAttackable;
};

} // namespace Tovak
