#pragma once

#include "engine/math/Math.h"

#include <cstdint>
#include <string_view>
#include <vector>

namespace Engine {

using AreaMask = uint32_t;

struct NavPath
{
    enum class Status
    {
        Invalid, // there is none
        Partial, // it ends at the reachable point nearest to the target
        Complete
    };
    Status status = Status::Invalid;
    std::vector<Vec3> corners; // start and end included
    std::vector<size_t> links; // the corners from which a link leads to the next one
};

struct NavHit
{
    Vec3 position{0};
    float distance = 0;
};

// Where units can walk. The mesh follows the colliders: whatever scenery is enabled is in it, so
// loading a map adds its part, and switching a piece off or unloading it takes that part away.
namespace Navigation {

// The number of a kind of ground, "Walkable"; raises for an unknown one.
int AreaNumber(std::string_view name);
constexpr AreaMask AllAreas = ~AreaMask{0};

// The point of the mesh nearest to `point`, at most `distance` away.
bool Sample(Vec3 point, float distance, NavHit& hit, AreaMask areas = AllAreas);
// False when there is no path at all; a partial one counts.
bool CalculatePath(Vec3 from, Vec3 to, AreaMask areas, NavPath& path);
// True when an edge of the mesh stops the way; without a hit it is free to its end.
bool Raycast(Vec3 from, Vec3 to, NavHit& hit, AreaMask areas = AllAreas);

// Forgets the mesh of all that is loaded now. Agents live on, off the mesh; maps that are loaded
// later build theirs as usual.
void RemoveAll();

} // namespace Navigation

} // namespace Engine
