#pragma once

#include "game/campaign/maps/WalkableGround.h"
#include "game/campaign/markers/IProp.h"
#include "game/combat/targets/Attackable.h"

namespace Tovak {

// Something that the companion sits on. It can be hit, and doesn't mind.
class Bench : public Attackable, public IProp
{
public:
    Bench() : Attackable(NoTeam) {}

    void OnEnabled() override;
    void OnDisabled() override;
    void Describe(Engine::Fields& fields) override;

    Engine::Vec3 GetWorldPosition() const override; // of the place in front of it
    Engine::Vec3 GetNavPosition() override;
    bool NeedDirectionToInteract() const override { return true; }
    Engine::Vec3 LookAtDirectionToInteract() const override;

    void TakeDamage(int, Engine::Vec3, WeaponSubType, uint8_t, int, bool) override {}
    float HitStopDuration() const override { return 0; }

private:
    Engine::Ref<Engine::SceneObject> entryTransform;
    WalkableGround::Spot spot;
};

} // namespace Tovak
