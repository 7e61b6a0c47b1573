#pragma once

#include "engine/math/Math.h"

namespace Engine {

struct Bounds
{
    Vec3 low{0}, high{0};
    bool Touches(const Bounds& other) const
    {
        return low.x <= other.high.x && high.x >= other.low.x && low.y <= other.high.y &&
               high.y >= other.low.y && low.z <= other.high.z && high.z >= other.low.z;
    }
};

// A solid in the world: a box or an upright cylinder in its own frame, grown by a radius.
// A sphere is a point that was grown, a capsule a line.
struct Shape
{
    Vec3 center{0};
    Quat rotation = NoRotation;
    Vec3 half{0}; // of a cylinder: radius, half height, radius
    float radius = 0;
    bool isCylinder = false;
    bool operator==(const Shape&) const = default;

    static Shape Sphere(Vec3 center, float radius);
    // Stands upright; `height` includes both caps.
    static Shape Capsule(Vec3 center, float radius, float height, Quat rotation = NoRotation);
    static Shape Box(Vec3 center, Vec3 size, Quat rotation = NoRotation);
    static Shape Cylinder(Vec3 center, float radius, float height, Quat rotation = NoRotation);

    Bounds GetBounds() const;
    // Negative inside. The normal points the shortest way out.
    float DistanceTo(Vec3 point, Vec3* normal = nullptr) const;
    // Between the surfaces, for a sphere or a capsule; negative by how deep they overlap.
    float DistanceTo(const Shape& rounded, Vec3* normal = nullptr) const;
    bool Overlaps(const Shape& other) const;
};

struct ShapeHit
{
    float distance;
    Vec3 point, normal; // on the surface that was hit, away from it
};

// Moves a point, a sphere or a capsule along a direction of length 1. What it overlaps at the
// start is not hit.
bool Cast(const Shape& moving, Vec3 direction, float length, const Shape& target, ShapeHit& hit);

} // namespace Engine
