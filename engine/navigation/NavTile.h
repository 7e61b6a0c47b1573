#pragma once

#include "engine/navigation/NavLink.h"
#include "engine/physics/Shape.h"

#include <vector>

namespace Engine {

struct NavSolid
{
    Shape shape;
    bool walkable; // on top
    bool operator==(const NavSolid&) const = default;
};

// What a square of the navigation mesh is built from: the solids that reach into it, and the links
// that begin in it.
struct NavParts
{
    std::vector<NavSolid> solids;
    std::vector<NavLink::Ends> links;
    bool operator==(const NavParts&) const = default;
};

// Builds one square of the navigation mesh.
namespace NavTile {

constexpr float Size = 16;          // metres
constexpr float AgentRadius = 0.4f; // kept free of walls
constexpr float AgentHeight = 1.8f;
constexpr float Climb = 0.35f; // the highest step
constexpr float Margin = 1.4f; // solids this far outside still matter

// The library's data for its square (x, z); the caller hands them to the mesh, which frees them.
// None when there is nothing to walk on.
unsigned char* Build(int x, int z, const NavParts& parts, int& size);

} // namespace NavTile

} // namespace Engine
