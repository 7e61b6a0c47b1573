#pragma once

#include "engine/physics/Shape.h"

#include <vector>

namespace Engine {

struct NavSolid
{
    Shape shape;
    bool walkable; // on top
    bool operator==(const NavSolid&) const = default;
};

// Builds one square of the navigation mesh out of the solids that reach into it.
namespace NavTile {

constexpr float Size = 16;          // metres
constexpr float AgentRadius = 0.4f; // kept free of walls
constexpr float AgentHeight = 1.8f;
constexpr float Climb = 0.35f; // the highest step
constexpr float Margin = 1.4f; // solids this far outside still matter

// The library's data for its square (x, z); the caller hands them to the mesh, which frees them.
// None when there is nothing to walk on.
unsigned char* Build(int x, int z, const std::vector<NavSolid>& solids, int& size);

} // namespace NavTile

} // namespace Engine
