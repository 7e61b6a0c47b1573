#pragma once

#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace Tovak {

class WeaponBarrelOffsetAdjuster;

// What is dragged to move a weapon's barrel, a little at a time.
class WeaponBarrelHandle : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void Reset();
    void Advance(); // a step of the tool: a longer drag is cut short
    bool IsDragged() const;

    Engine::Ref<WeaponBarrelOffsetAdjuster> adjuster;

private:
    float maxMagnitude = 0.1f; // metres
    Engine::Vec3 prevPos{0};
};

} // namespace Tovak
