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
        limbs.push_back({body, body->GetTransform().LocalPosition(), body->GetTransform().LocalRotation()});
    for (Collider* collider : Object().FindAllInChildren<Collider>())
        colliders.emplace_back(collider);
}

void RagdollManager::EnableRagdoll(bool value)
{
    if (animator)
        animator->SetEnabled(!value);
    for (const auto& [body, position, rotation] : limbs) {
        if (!body || body == topRB)
            continue;
        body->SetKinematic(!value);
        if (value) {
            body->SetVelocity(Vec3(0));
            body->SetAngularVelocity(Vec3(0));
        } else if (isLimp) { // motions only turn most limbs
            body->GetTransform().SetLocalPosition(position);
            body->GetTransform().SetLocalRotation(rotation);
        }
    }
    for (const Ref<Collider>& collider : colliders)
        if (collider)
            collider->SetEnabled(value);
    if (topCollider)
        topCollider->SetEnabled(!value);
    isLimp = value;
}

void RagdollManager::ApplyForce(Vec3 direction)
{
    for (const Limb& limb : limbs)
        if (limb.body)
            limb.body->AddImpulse(Normalized(direction) * force);
}

void RagdollManager::Settle()
{
    for (const Limb& limb : limbs)
        if (limb.body)
            limb.body->SetKinematic(true);
}

// Its object comes along: the shadow on the ground, and the place where it vanishes.
void RagdollManager::OnLateUpdate()
{
    if (!isLimp || limbs.empty() || !limbs.front().body)
        return;
    Transform& hips = limbs.front().body->GetTransform();
    const Vec3 place = hips.Position();
    const Quat turn = hips.Rotation();
    GetTransform().SetPosition({place.x, GetTransform().Position().y, place.z});
    hips.SetPose(place, turn);
}

} // namespace Tovak
