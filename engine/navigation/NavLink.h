#pragma once

#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace Engine {

// A way over a gap in the mesh, from one floor to another: paths lead across it, and agents wait at
// its beginning until somebody brings them over. It stays where it stood when it was enabled.
class NavLink : public Component
{
public:
    struct Ends
    {
        Vec3 start{0}, end{0}; // in the world
        bool isTwoWay = true;
        bool operator==(const Ends&) const = default;
    };
    static constexpr float Longest = 15; // metres: the next square of the mesh at most

    void Set(Vec3 start, Vec3 end, bool isTwoWay); // in its object's space
    Ends GetEnds() const;

    void OnEnabled() override;
    void OnDisabled() override;
    void Describe(Fields& fields) override;

private:
    Vec3 start_{0}, end_{0, 0, 2};
    bool isTwoWay_ = true;
};

} // namespace Engine
