#pragma once

#include "engine/scene/Component.h"

#include <memory>

namespace Engine {
class Template;
}

namespace Tovak {

class PlayerInventory;
class WeaponBarrelHandle;
class WeaponControllerRanged;
class WeaponData;

// Shows where the hero's gun fires from, and moves that place with a handle.
class WeaponBarrelOffsetAdjuster : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnCreated() override;
    void OnLateUpdate() override { EditorUpdate(); }
    void OnDestroyed() override;

    void EditorUpdate(); // a step of the tool: the handle moves only so far in each
    WeaponBarrelHandle& Handle() const { return *handleComp; }

private:
    void Park();
    void UpdateOffset(WeaponControllerRanged& gun);

    std::shared_ptr<Engine::Template> adjusterPrefab;
    Engine::Ref<Engine::SceneObject> barrelTransform; // the tool
    Engine::Ref<WeaponBarrelHandle> handleComp;
    Engine::Ref<PlayerInventory> playerInventory;
    std::shared_ptr<WeaponData> prevWeapon;
    bool first = false; // it stands at the barrel
};

} // namespace Tovak
