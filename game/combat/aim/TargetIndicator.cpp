#include "game/combat/aim/TargetIndicator.h"

#include "engine/content/Fields.h"
#include "game/combat/IAttackable.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<TargetIndicator> registration("TargetIndicator");
}

void TargetIndicator::Describe(Engine::Fields& f)
{
    f("positionOffset", positionOffset);
}

void TargetIndicator::SetTarget(IAttackable* newTarget)
{
    if (newTarget == target.Get() && Object().IsActiveSelf() == (newTarget != nullptr))
        return;
    target = newTarget;
    if (newTarget) {
        GetTransform().SetLocalScale(newTarget->IndicatorScale());
        OnLateUpdate(); // not for a moment at the old one's feet
    }
    Object().SetActive(newTarget != nullptr);
}

void TargetIndicator::OnLateUpdate()
{
    if (!target)
        return Object().SetActive(false);
    const Engine::Vec3 position = target->transform().Position();
    GetTransform().SetPosition(
        {position.x + positionOffset.x, positionOffset.y, position.z + positionOffset.z});
}

} // namespace Tovak
