/*
 * Tells where a point lies relative to the playable ground, by x and z, and finds where a way
 * crosses its edge. NearestEdge() does the main work: it crosses the given line with each side
 * between neighbouring corners, drops crossings outside the corners' box and keeps the closest.
 * GetCloserPointToBounds() and KeepWithinBounds() differ in what they return when no crossing is
 * left.
 */
#include "game/campaign/maps/SubMapInfo.h"

#include "engine/content/Fields.h"

#include <cmath>
#include <limits>

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<SubMapInfo> registration("SubMapInfo");

constexpr float Infinity = std::numeric_limits<float>::infinity();

bool AreParallel(Vec3 a, Vec3 b)
{
    const float product = std::sqrt(glm::dot(a, a) * glm::dot(b, b));
    // A direction without length has no angle. Counting it as parallel avoids a division by zero.
    if (product < 1e-15f)
        return true;
    // Rounding can push the cosine just past 1, where acos gives NaN.
    const float degrees = std::acos(std::clamp(glm::dot(a, b) / product, -1.0f, 1.0f)) * 57.29578f;
    return degrees == 0 || degrees == 180;
}

// Exactly there: a rounding step beyond an edge would be outside.
Vec3 PointAt(int axis, float place, Vec3 start, Vec3 direction)
{
    Vec3 point = start + direction * ((place - start[axis]) / direction[axis]);
    point[axis] = place;
    return point;
}

} // namespace

void SubMapInfo::Describe(Fields& f)
{
    f("dizTargetPoint", dizTargetPoint)("dazuTargetPoint", dazuTargetPoint)("dizLookPoint", dizLookPoint);
    f("dazuLookPoint", dazuLookPoint)("mergeTargetPoint", mergeTargetPoint)("boundCorners", boundCorners);
    f("mapRange", mapRange);
}

bool SubMapInfo::IsPointWithinMapRangeRectangle(Vec3 point) const
{
    const Vec3 from = point - GetTransform().Position();
    return std::abs(from.x) <= mapRange && std::abs(from.z) <= mapRange;
}

// The corners are read once.
bool SubMapInfo::IsPointWithinMapBoundsRectangle(Vec3 point)
{
    if (!std::exchange(boundsSet, true)) {
        // Inverted at first, so that the first corner replaces both. Without corners no point is
        // inside.
        boundMins = Vec2(Infinity);
        boundMaxs = Vec2(-Infinity);
        for (const auto& corner : boundCorners) {
            const Vec3 at = corner->Position();
            boundMins = {std::min(boundMins.x, at.x), std::min(boundMins.y, at.z)};
            boundMaxs = {std::max(boundMaxs.x, at.x), std::max(boundMaxs.y, at.z)};
        }
    }
    return boundMins.x <= point.x && point.x <= boundMaxs.x && boundMins.y <= point.z &&
           point.z <= boundMaxs.y;
}

Vec3 SubMapInfo::GetBoundsNormal(Vec3 position) const
{
    const Vec3 from = position - GetTransform().Position();
    // The two diagonals through this object split the ground into four sides. An offset of x -5
    // and z 2 is below both z and -z, so it lies on the low x side and gets (1, 0, 0).
    if (from.x < from.z)
        return from.x < -from.z ? Vec3(1, 0, 0) : Vec3(0, 0, -1);
    return from.x < -from.z ? Vec3(0, 0, 1) : Vec3(-1, 0, 0);
}

Vec3 SubMapInfo::GetCloserPointToBounds(Vec3 direction, Vec3 point)
{
    return NearestEdge(direction, point).value_or(Vec3(0));
}

Vec3 SubMapInfo::KeepWithinBounds(Vec3 direction, Vec3 end)
{
    // An outside end whose line misses the ground comes back unchanged.
    return IsPointWithinMapBoundsRectangle(end) ? end : NearestEdge(direction, end).value_or(end);
}

std::optional<Vec3> SubMapInfo::NearestEdge(Vec3 direction, Vec3 point)
{
    std::optional<Vec3> nearest;
    float best = Infinity;
    for (size_t i = 0; i < boundCorners.size(); ++i) {
        const Vec3 from = boundCorners[i]->Position();
        const Vec3 to = boundCorners[(i + 1) % boundCorners.size()]->Position();
        Vec3 crossing;
        // The lines are endless, so a crossing may lie beyond the corners of a side. The box test
        // sorts those out.
        if (!CheckIfLinesIntersect(point, direction, from, to - from, crossing) ||
            !IsPointWithinMapBoundsRectangle(crossing))
            continue;
        const Vec3 way = crossing - point;
        if (const float distance = glm::dot(way, way); distance < best) {
            best = distance;
            nearest = crossing;
        }
    }
    return nearest;
}

bool SubMapInfo::CheckIfLinesIntersect(Vec3 p1, Vec3 d1, Vec3 p2, Vec3 d2, Vec3& point)
{
    point = p1;
    if (AreParallel(d1, d2))
        return false;
    constexpr int X = 0, Z = 2;
    // When one line keeps its x or z, that value is taken over exactly, so that a crossing right
    // on an edge passes the box test.
    if (d2.x != 0 && d1.x == 0)
        point = PointAt(X, p1.x, p2, d2);
    else if (d1.x != 0 && d2.x == 0)
        point = PointAt(X, p2.x, p1, d1);
    else if (d2.z != 0 && d1.z == 0)
        point = PointAt(Z, p1.z, p2, d2);
    else if (d1.z != 0 && d2.z == 0)
        point = PointAt(Z, p2.z, p1, d1);
    else {
        const float across = d1.x * d2.z - d1.z * d2.x;
        if (across == 0) // they differ in height only
            return false;
        // In x and z, from (0, 0) along (1, 1) and from (4, 0) along (-1, 1): across is 2, the
        // factor 4 / 2 = 2 and the crossing (2, 2).
        point = p1 + d1 * (((p2.x - p1.x) * d2.z - (p2.z - p1.z) * d2.x) / across);
    }
    return true;
}

} // namespace Tovak
