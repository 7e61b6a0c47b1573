#pragma once

#include "engine/physics/BulletMath.h"
#include "engine/physics/Shape.h"

#include <BulletCollision/BroadphaseCollision/btDbvt.h>

#include <algorithm>
#include <cmath>
#include <cstring>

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
        : beforeLow_(Four(from + half)), behindHigh_(Four(from - half)), length_(length)
    {
        for (int axis = 0; axis < 3; ++axis) // along an axis, almost endless stands for endless
            inverse_[axis] = std::abs(direction[axis]) > 1e-9f ? 1 / direction[axis] : 1e9f;
    }
    // Nearer branches first, so that their hits spare the farther ones.
    template <class Visit> void Search(const btDbvtNode* root, const Visit& visit) const
    {
        if (root && Enter(root->volume) <= length_)
            SearchBelow(root, visit);
    }

private:
    // The lanes of one register; the fourth counts for nothing.
    using Lanes = float __attribute__((vector_size(16)));
    static constexpr float Never = 1e30f;

    static Lanes Four(Vec3 v) { return Lanes{v.x, v.y, v.z, 0}; }
    static Lanes Four(const btVector3& v)
    {
        Lanes lanes;
        std::memcpy(&lanes, v.m_floats, sizeof(lanes));
        return lanes;
    }

    // After how much of the way it reaches the volume.
    float Enter(const btDbvtVolume& volume) const
    {
        const Lanes a = (Four(volume.Mins()) - beforeLow_) * inverse_,
                    b = (Four(volume.Maxs()) - behindHigh_) * inverse_;
        const Lanes first = a < b ? a : b, last = a < b ? b : a;
        const float in = std::max(std::max(first[0], first[1]), std::max(first[2], 0.0f));
        return in <= std::min(std::min(last[0], last[1]), last[2]) ? in : Never;
    }
    template <class Visit> void SearchBelow(const btDbvtNode* node, const Visit& visit) const
    {
        if (node->isleaf()) {
            visit(node->dataAsInt);
            return;
        }
        const btDbvtNode *nearer = node->childs[0], *farther = node->childs[1];
        float first = Enter(nearer->volume), second = Enter(farther->volume);
        if (second < first) {
            std::swap(nearer, farther);
            std::swap(first, second);
        }
        if (first <= length_)
            SearchBelow(nearer, visit);
        if (second <= length_)
            SearchBelow(farther, visit);
    }

    Lanes beforeLow_, behindHigh_, inverse_{};
    const float& length_;
};

} // namespace Engine
