#pragma once

#include "engine/math/Math.h"
#include "engine/scene/Component.h"

#include <vector>

namespace Engine {
class Animator;
class Body;
class Collider;
} // namespace Engine

namespace Tovak {

// Lets a figure go limp. Its limbs are bodies of their own, asleep until then.
class RagdollManager : public Engine::Component
{
public:
    void OnCreated() override;
    void OnEnabled() override { EnableRagdoll(false); }
    void OnDisabled() override { EnableRagdoll(false); }
    void Describe(Engine::Fields& fields) override;

    void EnableRagdoll(bool value);
    void ApplyForce(Engine::Vec3 direction);

private:
    Engine::Ref<Engine::Collider> topCollider; // the figure's own, on while it stands
    Engine::Ref<Engine::Body> topRB;
    float force = 50;
    Engine::Ref<Engine::Animator> animator;
    std::vector<Engine::Ref<Engine::Body>> bodies;
    std::vector<Engine::Ref<Engine::Collider>> colliders;
};

} // namespace Tovak
