#pragma once

#include "engine/physics/BulletMath.h"
#include "engine/physics/Shape.h"

#include <BulletCollision/BroadphaseCollision/btDbvt.h>

#include <algorithm>
#include <cmath>

// Searches of the library's tree of boxes, for the physics world's own use.
namespace Engine {

inline btDbvtVolume VolumeOf(const Bounds& bounds)
{
    return btDbvtVolume::FromMM(ToBullet(bounds.low), ToBullet(bounds.high));
}

// Calls `visit` with the slot of each leaf whose volume passes the test.
template <class Test, class Visit> void Search(const btDbvtNode* node, const Test& test, const Visit& visit)
{
    if (!node || !test(node->volume))
        return;
    if (node->isleaf()) {
        visit(node->dataAsInt);
        return;
    }
    Search(node->childs[0], test, visit);
    Search(node->childs[1], test, visit);
}

inline auto TouchesVolume(const Bounds& bounds)
{
    return [volume = VolumeOf(bounds)](const btDbvtVolume& other) { return Intersect(volume, other); };
}

// The part of the world that a moving box passes, `length` of which may shrink meanwhile.
class SweptBox
{
public:
    SweptBox(Vec3 from, Vec3 direction, Vec3 half, const float& length)
        : from_(from), half_(half), direction_(direction), length_(length)
    {
        for (int axis = 0; axis < 3; ++axis) // along an axis, almost endless stands for endless
            inverse_[axis] = std::abs(direction[axis]) > 1e-9f ? 1 / direction[axis] : 1e9f;
    }
    bool Passes(const btDbvtVolume& volume) const
    {
        const Vec3 a = (Low(volume) - half_ - from_) * inverse_,
                   b = (High(volume) + half_ - from_) * inverse_;
        const Vec3 first = glm::min(a, b), last = glm::max(a, b);
        return std::max({first.x, first.y, first.z, 0.0f}) <= std::min({last.x, last.y, last.z, length_});
    }
    // Nearer branches first, so that their hits spare the farther ones.
    template <class Visit> void Search(const btDbvtNode* node, const Visit& visit) const
    {
        if (!node || !Passes(node->volume))
            return;
        if (node->isleaf()) {
            visit(node->dataAsInt);
            return;
        }
        const int nearer = Progress(node->childs[1]->volume) < Progress(node->childs[0]->volume);
        Search(node->childs[nearer], visit);
        Search(node->childs[1 - nearer], visit);
    }

private:
    static Vec3 Low(const btDbvtVolume& v) { return {v.Mins().x(), v.Mins().y(), v.Mins().z()}; }
    static Vec3 High(const btDbvtVolume& v) { return {v.Maxs().x(), v.Maxs().y(), v.Maxs().z()}; }
    float Progress(const btDbvtVolume& volume) const
    {
        return glm::dot(Low(volume) + High(volume), direction_);
    }

    Vec3 from_, half_, direction_, inverse_{0};
    const float& length_;
};

} // namespace Engine
