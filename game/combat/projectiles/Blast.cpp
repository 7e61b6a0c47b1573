#include "game/combat/projectiles/Blast.h"

#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "game/combat/IAttackable.h"

#include <array>

namespace Tovak {

void HitAllAround(Engine::SceneObject& center, float radius, Engine::LayerMask mask,
                  const WeaponController::OnHit& OnHit, bool deadOnesToo)
{
    if (!OnHit)
        return;
    const Engine::Vec3 position = center.Position();
    std::array<Engine::Collider*, 30> found;
    const size_t count = Engine::Physics::OverlapSphere(position, radius, found, mask);
    // A hit may destroy or hide others: each is looked up when its turn comes.
    for (size_t i = 0; i < count; ++i)
        if (auto* target = found[i]->Find<IAttackable>(); target && (deadOnesToo || !target->IsDead()))
            OnHit(*target, target->transform().Position() - position, 1);
}

} // namespace Tovak
