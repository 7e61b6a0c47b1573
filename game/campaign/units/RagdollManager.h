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
    void OnLateUpdate() override;
    void Describe(Engine::Fields& fields) override;

    void EnableRagdoll(bool value);
    void ApplyForce(Engine::Vec3 direction);
    void Settle(); // stays as it has fallen

private:
    struct Limb
    {
        Engine::Ref<Engine::Body> body;
        Engine::Vec3 position; // on the standing figure
        Engine::Quat rotation;
    };

    Engine::Ref<Engine::Collider> topCollider; // the figure's own, on while it stands
    Engine::Ref<Engine::Body> topRB;
    float force = 50;
    Engine::Ref<Engine::Animator> animator;
    std::vector<Limb> limbs; // the hips first
    std::vector<Engine::Ref<Engine::Collider>> colliders;
    bool isLimp = false;
};

} // namespace Tovak
