#pragma once

#include "engine/physics/BodyContacts.h"
#include "engine/physics/PhysicsWorld.h"

#include <btBulletDynamicsCommon.h>

#include <unordered_map>

namespace Engine {

class Body;
class Joint;

// The dynamics library's world: free bodies, and all other solids as what they fall on.
class BodySpace
{
public:
    BodySpace();
    ~BodySpace();

    void Follow(const std::vector<PhysicsWorld::Entry>& colliders, const std::vector<Body*>& bodies,
                const std::vector<Joint*>& joints);
    void Step(float seconds);
    void TellContacts(const std::vector<PhysicsWorld::Entry>& colliders)
    {
        contacts_.Tell(dispatcher_, colliders);
    }
    void Forget(Body& body);

private:
    struct Still // a solid without a body
    {
        uint64_t version = 0;
        Shape shape;
        std::unique_ptr<btCollisionShape> form;
        std::unique_ptr<btCollisionObject> object;
    };
    struct Part
    {
        int slot;
        Shape shape;
    };
    struct Moving
    {
        Body* body = nullptr;
        std::vector<Part> parts, found;
        std::vector<std::unique_ptr<btCollisionShape>> forms;
        std::unique_ptr<btCompoundShape> whole;
        std::unique_ptr<btRigidBody> rigid;
        Vec3 center{0};   // of its mass, in the object's frame
        Vec3 position{0}; // as last written to the object
        Quat rotation = NoRotation;
        bool kinematic = false;
    };
    struct Tie
    {
        Joint* joint;
        const btRigidBody *a, *b;
        std::unique_ptr<btConeTwistConstraint> constraint;
    };

    static btDefaultCollisionConstructionInfo SmallPools();
    void FollowStill(int slot, const PhysicsWorld::Entry& entry);
    void Drop(Still& still);
    void Drop(Moving& moving);
    void Build(Moving& moving, const std::vector<PhysicsWorld::Entry>& colliders);
    void FollowPose(Moving& moving);
    void FollowJoints(const std::vector<Joint*>& joints);
    Moving* MovingOf(const Body* body) const;

    btDefaultCollisionConfiguration configuration_{SmallPools()};
    btCollisionDispatcher dispatcher_{&configuration_};
    btDbvtBroadphase broadphase_;
    btSequentialImpulseConstraintSolver solver_;
    btDiscreteDynamicsWorld world_{&dispatcher_, &broadphase_, &solver_, &configuration_};
    std::unique_ptr<btOverlapFilterCallback> filter_;
    std::vector<Still> still_; // by slot
    std::vector<std::unique_ptr<Moving>> moving_;
    std::unordered_map<const Body*, Moving*> movingOf_;
    std::vector<Tie> ties_;
    BodyContacts contacts_;
};

} // namespace Engine
