#pragma once

#include "engine/physics/Layer.h"
#include "engine/physics/Shape.h"
#include "engine/scene/Component.h"

namespace Engine {

// A solid shape on an object, or, as a trigger, a volume that only notices what is in it.
// Both sides hear of it: every component of the two objects, also one that is switched off.
// A collider that is disabled or whose object is inactive is out of all queries at once, its
// contacts end without a further call, and it meets what it overlaps anew when it returns.
class Collider : public Component
{
public:
    Layer GetLayer() const { return layer_; }
    void SetLayer(Layer layer);
    bool IsTrigger() const { return trigger_; }
    void SetTrigger(bool trigger);
    // Units may walk on top of it; other scenery only stands in their way.
    bool IsWalkable() const { return walkable_; }
    void SetWalkable(bool walkable);

    // In the world, as the object stands now.
    virtual Shape GetShape() const = 0;
    Bounds GetBounds() const { return GetShape().GetBounds(); }

    void OnEnabled() override;
    void OnDisabled() override;
    void Describe(Fields& fields) override;

protected:
    void Changed(); // after its own shape did

private:
    friend class PhysicsWorld;
    Layer layer_ = Layer::Default;
    bool trigger_ = false;
    bool walkable_ = false;
    int slot_ = -1;       // in the physics world, while enabled
    uint64_t number_ = 0; // grows in the order of their first use
};

class BoxCollider : public Collider
{
public:
    Vec3 Center() const { return center_; }
    Vec3 Size() const { return size_; }
    void SetBox(Vec3 center, Vec3 size);
    Shape GetShape() const override;
    void Describe(Fields& fields) override;

private:
    Vec3 center_{0}, size_{1};
};

class SphereCollider : public Collider
{
public:
    void SetSphere(Vec3 center, float radius);
    Shape GetShape() const override;
    void Describe(Fields& fields) override;

private:
    Vec3 center_{0};
    float radius_ = 0.5f;
};

// Along the object's up axis; the height includes both caps.
class CapsuleCollider : public Collider
{
public:
    Vec3 Center() const { return center_; }
    float Radius() const { return radius_; }
    float Height() const { return height_; }
    void SetCapsule(Vec3 center, float radius, float height);
    Shape GetShape() const override;
    void Describe(Fields& fields) override;

private:
    Vec3 center_{0, 1, 0};
    float radius_ = 0.5f, height_ = 2;
};

class CylinderCollider : public Collider
{
public:
    void SetCylinder(Vec3 center, float radius, float height);
    Shape GetShape() const override;
    void Describe(Fields& fields) override;

private:
    Vec3 center_{0};
    float radius_ = 0.5f, height_ = 1;
};

} // namespace Engine
