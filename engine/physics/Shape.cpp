#include "engine/physics/Shape.h"

#include "engine/physics/BulletMath.h"

#include <BulletCollision/CollisionShapes/btBoxShape.h>
#include <BulletCollision/CollisionShapes/btCylinderShape.h>
#include <BulletCollision/NarrowPhaseCollision/btGjkEpa2.h>

#include <algorithm>
#include <cmath>

namespace Engine {

namespace {

// The distance to a convex solid is a convex function of the place. All casts and overlaps rest on
// that: Newton's steps along a line approach the surface from outside and never pass it, and the
// nearest point of a line is where the slope changes its sign.

// In the solid's own frame, without its radius.
float CoreDistance(Vec3 half, bool isCylinder, Vec3 p, Vec3& normal)
{
    if (isCylinder) {
        const float radial = std::sqrt(p.x * p.x + p.z * p.z);
        const Vec3 side = radial > 1e-6f ? Vec3(p.x / radial, 0, p.z / radial) : Right;
        const Vec3 cap(0, p.y < 0 ? -1 : 1, 0);
        const float a = radial - half.x, b = std::abs(p.y) - half.y;
        if (a > 0 && b > 0) {
            const float distance = std::sqrt(a * a + b * b);
            normal = (side * a + cap * b) / distance;
            return distance;
        }
        normal = a > b ? side : cap;
        return std::max(a, b);
    }
    const Vec3 sign(p.x < 0 ? -1 : 1, p.y < 0 ? -1 : 1, p.z < 0 ? -1 : 1);
    const Vec3 q = p * sign - half;
    const Vec3 outside(std::max(q.x, 0.0f), std::max(q.y, 0.0f), std::max(q.z, 0.0f));
    const float distance = std::sqrt(glm::dot(outside, outside));
    if (distance > 1e-6f) {
        normal = outside * sign / distance;
        return distance;
    }
    if (q.y >= q.x && q.y >= q.z)
        normal = {0, sign.y, 0};
    else if (q.x >= q.z)
        normal = {sign.x, 0, 0};
    else
        normal = {0, 0, sign.z};
    return std::max({q.x, q.y, q.z});
}

// A point, sphere or capsule seen from a solid's own frame.
class Probe
{
public:
    Probe(const Shape& solid, const Shape& rounded)
        : solid_(solid), half_(solid.half), radius_(solid.radius + rounded.radius),
          toLocal_(glm::conjugate(solid.rotation)), center_(toLocal_ * (rounded.center - solid.center))
    {
        if (rounded.half.y <= 0)
            return;
        line_ = toLocal_ * (rounded.rotation * Vec3(0, rounded.half.y, 0));
        if (std::abs(line_.x) + std::abs(line_.z) < 1e-4f * rounded.half.y) {
            // Upright next to an upright solid: as good as a point next to a taller one.
            upright_ = std::abs(line_.y);
            half_.y += upright_;
            line_ = Vec3(0);
        }
    }

    float Distance(Vec3 moved, Vec3& normal) const
    {
        const Vec3 p = center_ + moved;
        if (line_ == Vec3(0))
            return CoreDistance(half_, solid_.isCylinder, p, normal) - radius_;
        return CoreDistance(half_, solid_.isCylinder, p + line_ * NearestOnLine(p), normal) - radius_;
    }
    // On the solid's surface, where a probe that moved this far is nearest.
    Vec3 Nearest(Vec3 moved, Vec3 normal, float distance) const
    {
        Vec3 p = center_ + moved;
        if (line_ != Vec3(0))
            p += line_ * NearestOnLine(p);
        else
            p.y = std::clamp(std::clamp(p.y, -solid_.half.y, solid_.half.y), p.y - upright_, p.y + upright_);
        return solid_.center + solid_.rotation * (p - normal * (distance + radius_ - solid_.radius));
    }
    Vec3 ToLocal(Vec3 direction) const { return toLocal_ * direction; }

    // A sphere or a capsule, grown by the probe.
    bool MeetsRound() const
    {
        return !solid_.isCylinder && half_.x <= 0 && half_.z <= 0 && radius_ > 0 && line_ == Vec3(0);
    }
    // Where a straight way enters what MeetsRound(); below 0 when it never does, or started inside.
    float EnterRound(Vec3 step, Vec3& normal) const
    {
        const auto enter = [](float square, float half, float rest) {
            const float root = half * half - square * rest;
            return root < 0 || square <= 0 ? -1 : (-half - std::sqrt(root)) / square;
        };
        const float flat = center_.x * center_.x + center_.z * center_.z - radius_ * radius_;
        float way = enter(step.x * step.x + step.z * step.z, center_.x * step.x + center_.z * step.z, flat);
        const float high = flat > 0 ? center_.y + step.y * way : center_.y;
        const float middle = std::clamp(high, -half_.y, half_.y);
        if (flat <= 0 || high != middle) { // through a cap, if at all
            const Vec3 from(center_.x, center_.y - middle, center_.z);
            way = enter(1, glm::dot(from, step), glm::dot(from, from) - radius_ * radius_);
        }
        const Vec3 end = center_ + step * way;
        normal = Vec3(end.x, end.y - middle, end.z) / radius_;
        return way;
    }

private:
    float NearestOnLine(Vec3 p) const
    {
        Vec3 normal;
        const auto slope = [&](float t) {
            CoreDistance(half_, solid_.isCylinder, p + line_ * t, normal);
            return glm::dot(normal, line_);
        };
        float low = -1, high = 1;
        if (slope(low) >= 0)
            return low;
        if (slope(high) <= 0)
            return high;
        for (int i = 0; i < 16; ++i) {
            const float middle = 0.5f * (low + high);
            (slope(middle) > 0 ? high : low) = middle;
        }
        return 0.5f * (low + high);
    }

    const Shape& solid_;
    Vec3 half_;
    float radius_, upright_ = 0;
    Quat toLocal_;
    Vec3 center_, line_{0};
};

bool IsRounded(const Shape& shape)
{
    return !shape.isCylinder && shape.half.x <= 0 && shape.half.z <= 0;
}

// Most of what a crowd's casts come near are upright round figures: these are cheap to rule out.
bool PassesBeside(const Shape& moving, Vec3 direction, const Shape& column)
{
    const auto isUpright = [](const Shape& shape) { return shape.rotation.x == 0 && shape.rotation.z == 0; };
    const bool isRound = column.isCylinder || (column.half.x <= 0 && column.half.z <= 0);
    if (!isRound || !isUpright(column) || !(isUpright(moving) || moving.half.y <= 0))
        return false;
    const Vec3 to = column.center - moving.center;
    const float aside = to.x * direction.z - to.z * direction.x;
    const float width = column.half.x + column.radius + moving.radius;
    return aside * aside > width * width * (direction.x * direction.x + direction.z * direction.z);
}

// Boxes and cylinders among themselves.
bool HardOverlap(const Shape& a, const Shape& b)
{
    const auto test = [](const Shape& shape, auto call) {
        const btVector3 half = ToBullet(shape.half);
        if (shape.isCylinder) {
            btCylinderShape cylinder(half);
            cylinder.setMargin(0);
            return call(cylinder);
        }
        btBoxShape box(half);
        box.setMargin(0);
        return call(box);
    };
    const btTransform placeOfA = ToBullet(a.center, a.rotation), placeOfB = ToBullet(b.center, b.rotation);
    return test(a, [&](const btConvexShape& first) {
        return test(b, [&](const btConvexShape& second) {
            btGjkEpaSolver2::sResults results;
            return !btGjkEpaSolver2::Distance(&first, placeOfA, &second, placeOfB,
                                              placeOfA.getOrigin() - placeOfB.getOrigin(), results);
        });
    });
}

} // namespace

Shape Shape::Sphere(Vec3 center, float radius)
{
    return {center, NoRotation, Vec3(0), radius, false};
}

Shape Shape::Capsule(Vec3 center, float radius, float height, Quat rotation)
{
    return {center, rotation, {0, std::max(0.5f * height - radius, 0.0f), 0}, radius, false};
}

Shape Shape::Box(Vec3 center, Vec3 size, Quat rotation)
{
    return {center, rotation, size * 0.5f, 0, false};
}

Shape Shape::Cylinder(Vec3 center, float radius, float height, Quat rotation)
{
    return {center, rotation, {radius, 0.5f * height, radius}, 0, true};
}

Bounds Shape::GetBounds() const
{
    const glm::mat3 axes = glm::mat3_cast(rotation);
    const Vec3 reach =
        glm::abs(axes[0]) * half.x + glm::abs(axes[1]) * half.y + glm::abs(axes[2]) * half.z + Vec3(radius);
    return {center - reach, center + reach};
}

float Shape::DistanceTo(Vec3 point, Vec3* normal) const
{
    Vec3 local;
    const float distance =
        CoreDistance(half, isCylinder, glm::conjugate(rotation) * (point - center), local) - radius;
    if (normal)
        *normal = rotation * local;
    return distance;
}

float Shape::DistanceTo(const Shape& rounded, Vec3* normal) const
{
    Vec3 local;
    const float distance = Probe(*this, rounded).Distance(Vec3(0), local);
    if (normal)
        *normal = rotation * local;
    return distance;
}

bool Shape::Overlaps(const Shape& other) const
{
    if (IsRounded(other))
        return DistanceTo(other) < 0;
    if (IsRounded(*this))
        return other.DistanceTo(*this) < 0;
    return HardOverlap(*this, other);
}

bool Cast(const Shape& moving, Vec3 direction, float length, const Shape& target, ShapeHit& hit)
{
    constexpr float Close = 1e-4f; // metres
    if (PassesBeside(moving, direction, target))
        return false;
    const Vec3 to = target.center - moving.center;
    const float ahead = std::clamp(glm::dot(to, direction), 0.0f, length);
    const Vec3 passing = to - direction * ahead;
    const float reach = Length(target.half) + target.radius + moving.half.y + moving.radius;
    if (glm::dot(passing, passing) > reach * reach)
        return false;
    const Probe probe(target, moving);
    const Vec3 step = probe.ToLocal(direction);
    Vec3 normal;
    float way = 0;
    if (probe.MeetsRound()) {
        way = probe.EnterRound(step, normal);
        if (way < 0 || way > length)
            return false;
        hit = {way, probe.Nearest(step * way, normal, 0), target.rotation * normal};
        return true;
    }
    for (int i = 0; i < 32; ++i) {
        const float distance = probe.Distance(step * way, normal);
        const float slope = glm::dot(normal, step);
        if ((i == 0 && distance <= 0) || slope >= 0)
            return false;
        if (distance < Close) {
            hit = {way, probe.Nearest(step * way, normal, distance), target.rotation * normal};
            return true;
        }
        way -= distance / slope;
        if (way > length)
            return false;
    }
    return false;
}

} // namespace Engine
