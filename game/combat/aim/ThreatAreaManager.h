#pragma once

#include "engine/scene/Component.h"
#include "game/core/ISubscriber.h"
#include "game/core/events/MapEvents.h"
#include "game/core/input/DirectionTranslator.h"
#include "game/core/input/InputData.h"
#include "game/items/WeaponSubType.h"

#include <map>
#include <memory>

namespace Tovak {

class IAttackable;
class Inventory;
class RangedThreatAreaDB;
class Weapon;

// Shows on the ground how far the weapon in hand reaches, while the player aims with it.
class ThreatAreaManager : public Engine::Component, public ISubscriber<OnSubMapExit>
{
public:
    void OnCreated() override;
    void OnEnabled() override;
    void OnStart() override;
    void OnDisabled() override;
    void Describe(Engine::Fields& fields) override;

    // For the weapons that are equipped now.
    void Init();
    void Init(float yOffset, std::shared_ptr<RangedThreatAreaDB> db);
    void Clear();

    void Handler(const void* sender, const OnSubMapExit& e) override;

private:
    void OnWeaponEquiped(Weapon& weapon);
    void OnHoldAttack(const AttackInputArgs& aim);
    void Listen(bool listen);
    void Hide();

    std::shared_ptr<RangedThreatAreaDB> threatAreaDB;
    float yThreatAreaPosition = 0.1f; // metres above the character
    Engine::Ref<Inventory> inventory;
    std::map<WeaponSubType, Engine::Ref<Engine::SceneObject>> threatAreasDictionary;
    Engine::Ref<Engine::SceneObject> currentThreatArea;
    DirectionTranslator directionTranslator;
};

} // namespace Tovak
