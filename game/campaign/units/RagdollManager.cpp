#include "game/campaign/units/RagdollManager.h"

#include "engine/animation/Animator.h"
#include "engine/content/Fields.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<RagdollManager> registration("RagdollManager");

} // namespace

void RagdollManager::Describe(Fields& f)
{
    f("topCollider", topCollider)("topRB", topRB)("force", force);
}

void RagdollManager::OnCreated()
{
    animator = FindInChildren<Animator>();
    for (Body* body : Object().FindAllInChildren<Body>())
        bodies.emplace_back(body);
    for (Collider* collider : Object().FindAllInChildren<Collider>())
        colliders.emplace_back(collider);
}

void RagdollManager::EnableRagdoll(bool value)
{
    if (animator)
        animator->SetEnabled(!value);
    for (const Ref<Body>& body : bodies) {
        if (!body || body == topRB)
            continue;
        body->SetKinematic(!value);
        if (value) {
            body->SetVelocity(Vec3(0));
            body->SetAngularVelocity(Vec3(0));
        }
    }
    for (const Ref<Collider>& collider : colliders)
        if (collider)
            collider->SetEnabled(value);
    if (topCollider)
        topCollider->SetEnabled(!value);
}

void RagdollManager::ApplyForce(Vec3 direction)
{
    for (const Ref<Body>& body : bodies)
        if (body)
            body->AddImpulse(Normalized(direction) * force);
}

} // namespace Tovak
