#pragma once

#include "engine/scene/Component.h"

namespace Tovak {

class IAttackable;

// The mark on the ground under whom the hero will strike.
class TargetIndicator : public Engine::Component
{
public:
    void SetTarget(IAttackable* target); // or none
    void OnLateUpdate() override;
    void Describe(Engine::Fields& fields) override;

private:
    Engine::Vec3 positionOffset{0}; // from the target; the height is that above 0
    Engine::Ref<IAttackable> target;
};

} // namespace Tovak
