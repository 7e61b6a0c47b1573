#pragma once

#include "engine/scene/Component.h"
#include "game/core/ISubscriber.h"
#include "game/core/events/MapEvents.h"

#include <array>
#include <memory>

namespace Tovak {

class PlayerInventory;
class WeaponData;

// Lets the hero's weapons be changed while he fights.
class CheatInventoryAssigner : public Engine::Component, public ISubscriber<OnMapStartEventArgs>
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnCreated() override;
    void Handler(const void* sender, const OnMapStartEventArgs& e) override;

    // What the slots 1 to 3 hold. Call OnEdited after a change.
    std::shared_ptr<WeaponData> weapon1, weapon2, weapon3;
    void OnEdited();

private:
    std::array<std::shared_ptr<WeaponData>*, 3> Weapons() { return {&weapon1, &weapon2, &weapon3}; }

    bool freezeEditorOnFire = false;
    Engine::Ref<PlayerInventory> playerInventory;
    bool isInited = false;
};

} // namespace Tovak
