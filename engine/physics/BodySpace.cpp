#include "engine/physics/BodySpace.h"

#include "engine/physics/Body.h"
#include "engine/physics/BulletMath.h"
#include "engine/physics/Joint.h"

#include <algorithm>

namespace Engine {

namespace {

std::unique_ptr<btCollisionShape> MakeForm(const Shape& shape)
{
    const btVector3 half = ToBullet(glm::max(shape.half, Vec3(0.005f)));
    if (shape.isCylinder)
        return std::make_unique<btCylinderShape>(half);
    if (shape.half.x > 0 || shape.half.z > 0)
        return std::make_unique<btBoxShape>(half);
    const float radius = std::max(shape.radius, 0.005f);
    if (shape.half.y > 0)
        return std::make_unique<btCapsuleShape>(radius, 2 * shape.half.y);
    return std::make_unique<btSphereShape>(radius);
}

std::unique_ptr<btCollisionShape> FormOf(const Shape& shape, int slot)
{
    auto form = MakeForm(shape);
    form->setUserIndex(slot);
    return form;
}

bool HasSameSize(const Shape& a, const Shape& b)
{
    return a.half == b.half && a.radius == b.radius && a.isCylinder == b.isCylinder;
}

// An object's user index is its layer, that of a form its collider's slot.
class LayerFilter : public btOverlapFilterCallback
{
public:
    bool needBroadphaseCollision(btBroadphaseProxy* a, btBroadphaseProxy* b) const override
    {
        const auto& first = *static_cast<const btCollisionObject*>(a->m_clientObject);
        const auto& second = *static_cast<const btCollisionObject*>(b->m_clientObject);
        if (first.isStaticOrKinematicObject() && second.isStaticOrKinematicObject())
            return false;
        return MetBy(static_cast<Layer>(first.getUserIndex())) &
               MaskOf(static_cast<Layer>(second.getUserIndex()));
    }
};

} // namespace

BodySpace::BodySpace() : filter_(std::make_unique<LayerFilter>())
{
    broadphase_.getOverlappingPairCache()->setOverlapFilterCallback(filter_.get());
    world_.setGravity({0, -9.81f, 0});
}

// The usual ones take some 40 ms to make, and a broken crate must not stop the game.
btDefaultCollisionConstructionInfo BodySpace::SmallPools()
{
    btDefaultCollisionConstructionInfo info;
    info.m_defaultMaxPersistentManifoldPoolSize = 256;
    info.m_defaultMaxCollisionAlgorithmPoolSize = 256;
    return info;
}

BodySpace::~BodySpace()
{
    for (const Tie& tie : ties_)
        world_.removeConstraint(tie.constraint.get());
    ties_.clear();
    for (Still& still : still_)
        Drop(still);
    for (const auto& moving : moving_)
        Drop(*moving);
}

void BodySpace::Follow(const std::vector<PhysicsWorld::Entry>& colliders, const std::vector<Body*>& bodies,
                       const std::vector<Joint*>& joints)
{
    for (Body* body : bodies)
        if (!MovingOf(body)) {
            moving_.push_back(std::make_unique<Moving>());
            moving_.back()->body = body;
            movingOf_[body] = moving_.back().get();
        }
    still_.resize(colliders.size());
    for (size_t i = 0; i < colliders.size(); ++i) {
        const PhysicsWorld::Entry& entry = colliders[i];
        if (!entry.collider || entry.trigger) {
            Drop(still_[i]);
            continue;
        }
        const Body* owner = entry.collider->FindInParents<Body>();
        if (Moving* moving = owner ? MovingOf(owner) : nullptr) {
            Drop(still_[i]);
            moving->found.push_back({static_cast<int>(i), entry.shape});
        } else
            FollowStill(static_cast<int>(i), entry);
    }
    for (const auto& moving : moving_) {
        const bool isSame = moving->kinematic == moving->body->IsKinematic() &&
                            std::equal(moving->parts.begin(), moving->parts.end(), moving->found.begin(),
                                       moving->found.end(), [](const Part& a, const Part& b) {
                                           return a.slot == b.slot && HasSameSize(a.shape, b.shape);
                                       });
        if (isSame)
            FollowPose(*moving);
        else
            Build(*moving, colliders);
        moving->found.clear();
    }
    FollowJoints(joints);
}

void BodySpace::FollowStill(int slot, const PhysicsWorld::Entry& entry)
{
    Still& still = still_[static_cast<size_t>(slot)];
    if (still.version == entry.version)
        return;
    if (still.object && (!HasSameSize(still.shape, entry.shape) ||
                         still.object->getUserIndex() != static_cast<int>(entry.collider->GetLayer())))
        Drop(still);
    still.version = entry.version;
    still.shape = entry.shape;
    const btTransform place = ToBullet(entry.shape.center, entry.shape.rotation);
    if (still.object) {
        still.object->setWorldTransform(place);
        world_.updateSingleAabb(still.object.get());
        return;
    }
    still.form = FormOf(entry.shape, slot);
    still.object = std::make_unique<btCollisionObject>();
    still.object->setCollisionShape(still.form.get());
    still.object->setWorldTransform(place);
    still.object->setUserIndex(static_cast<int>(entry.collider->GetLayer()));
    world_.addCollisionObject(still.object.get());
}

void BodySpace::Drop(Still& still)
{
    if (!still.object)
        return;
    world_.removeCollisionObject(still.object.get());
    still = {};
    for (const auto& moving : moving_) // what lay on it may fall
        if (moving->rigid)
            moving->rigid->activate();
}

void BodySpace::Drop(Moving& moving)
{
    if (!moving.rigid)
        return;
    std::erase_if(ties_, [this, &moving](const Tie& tie) {
        if (tie.a != moving.rigid.get() && tie.b != moving.rigid.get())
            return false;
        world_.removeConstraint(tie.constraint.get());
        return true;
    });
    world_.removeRigidBody(moving.rigid.get());
    moving.rigid.reset();
}

void BodySpace::Forget(Body& body)
{
    if (!movingOf_.erase(&body))
        return;
    std::erase_if(moving_, [this, &body](const auto& moving) {
        if (moving->body != &body)
            return false;
        Drop(*moving);
        return true;
    });
}

void BodySpace::Build(Moving& moving, const std::vector<PhysicsWorld::Entry>& colliders)
{
    Drop(moving);
    moving.parts = moving.found;
    moving.kinematic = moving.body->IsKinematic();
    moving.forms.clear();
    if (moving.parts.empty())
        return;
    const Transform& at = moving.body->GetTransform();
    moving.position = at.Position();
    moving.rotation = at.Rotation();
    const Quat toLocal = glm::conjugate(moving.rotation);
    moving.center = Vec3(0);
    for (const Part& part : moving.parts)
        moving.center +=
            toLocal * (part.shape.center - moving.position) / static_cast<float>(moving.parts.size());
    moving.whole = std::make_unique<btCompoundShape>();
    for (const Part& part : moving.parts) {
        moving.forms.push_back(FormOf(part.shape, part.slot));
        moving.whole->addChildShape(ToBullet(toLocal * (part.shape.center - moving.position) - moving.center,
                                             toLocal * part.shape.rotation),
                                    moving.forms.back().get());
    }
    const float mass = moving.kinematic ? 0 : moving.body->Mass();
    btVector3 inertia(0, 0, 0);
    if (mass > 0)
        moving.whole->calculateLocalInertia(mass, inertia);
    btRigidBody::btRigidBodyConstructionInfo info(mass, nullptr, moving.whole.get(), inertia);
    info.m_startWorldTransform = ToBullet(moving.position + moving.rotation * moving.center, moving.rotation);
    info.m_friction = 0.6f;
    info.m_rollingFriction = 0.02f;
    info.m_linearDamping = 0.05f;
    info.m_angularDamping = 0.1f;
    moving.rigid = std::make_unique<btRigidBody>(info);
    if (moving.kinematic)
        moving.rigid->setCollisionFlags(moving.rigid->getCollisionFlags() |
                                        btCollisionObject::CF_KINEMATIC_OBJECT);
    const Collider& first = *colliders[static_cast<size_t>(moving.parts.front().slot)].collider;
    moving.rigid->setUserIndex(static_cast<int>(first.GetLayer()));
    world_.addRigidBody(moving.rigid.get());
}

void BodySpace::FollowPose(Moving& moving)
{
    if (!moving.rigid)
        return;
    const Transform& at = moving.body->GetTransform();
    if (at.Position() == moving.position && at.Rotation() == moving.rotation)
        return;
    moving.position = at.Position();
    moving.rotation = at.Rotation();
    const btTransform place = ToBullet(moving.position + moving.rotation * moving.center, moving.rotation);
    moving.rigid->setWorldTransform(place);
    if (!moving.kinematic)
        moving.rigid->setInterpolationWorldTransform(place);
    moving.rigid->activate();
}

BodySpace::Moving* BodySpace::MovingOf(const Body* body) const
{
    const auto found = movingOf_.find(body);
    return found == movingOf_.end() ? nullptr : found->second;
}

void BodySpace::FollowJoints(const std::vector<Joint*>& joints)
{
    std::vector<Tie> ties;
    for (Joint* joint : joints) {
        const Moving* a = MovingOf(joint->Find<Body>());
        const Moving* b = joint->Connected() ? MovingOf(joint->Connected()) : nullptr;
        if (!a || !b || a == b || !a->rigid || !b->rigid)
            continue;
        const auto known = std::find_if(ties_.begin(), ties_.end(), [&](const Tie& tie) {
            return tie.constraint && tie.joint == joint && tie.a == a->rigid.get() && tie.b == b->rigid.get();
        });
        if (known != ties_.end()) {
            ties.push_back(std::move(*known));
            continue;
        }
        // The constraint's own axis is x; a limb's is the object's y.
        const btTransform place = ToBullet(a->position, a->rotation * FromEuler({0, 0, 90}));
        auto constraint = std::make_unique<btConeTwistConstraint>(
            *a->rigid, *b->rigid, a->rigid->getWorldTransform().inverse() * place,
            b->rigid->getWorldTransform().inverse() * place);
        const float swing = glm::radians(joint->Swing());
        constraint->setLimit(swing, swing, glm::radians(joint->Twist()));
        world_.addConstraint(constraint.get(), true);
        ties.push_back({joint, a->rigid.get(), b->rigid.get(), std::move(constraint)});
    }
    for (const Tie& tie : ties_)
        if (tie.constraint)
            world_.removeConstraint(tie.constraint.get());
    ties_ = std::move(ties);
}

void BodySpace::Step(float seconds)
{
    for (const auto& moving : moving_)
        if (moving->rigid && !moving->kinematic) {
            const btVector3 velocity = ToBullet(moving->body->velocity_);
            const btVector3 turning = ToBullet(moving->body->angularVelocity_);
            if (velocity != moving->rigid->getLinearVelocity() ||
                turning != moving->rigid->getAngularVelocity())
                moving->rigid->activate();
            moving->rigid->setLinearVelocity(velocity);
            moving->rigid->setAngularVelocity(turning);
        }
    world_.stepSimulation(seconds, 0);
    for (const auto& moving : moving_)
        if (moving->rigid && !moving->kinematic) {
            const btTransform& place = moving->rigid->getWorldTransform();
            const btQuaternion turn = place.getRotation();
            const Quat rotation(turn.w(), turn.x(), turn.y(), turn.z());
            Transform& at = moving->body->GetTransform();
            at.SetPose(FromBullet(place.getOrigin()) - rotation * moving->center, rotation);
            moving->position = at.Position();
            moving->rotation = at.Rotation();
            moving->body->velocity_ = FromBullet(moving->rigid->getLinearVelocity());
            moving->body->angularVelocity_ = FromBullet(moving->rigid->getAngularVelocity());
        }
}

} // namespace Engine
