#pragma once

#include "engine/physics/Shape.h"
#include "engine/scene/Component.h"

namespace Engine {

// Something that agents walk around. A carving one also cuts its place out of the mesh, so that
// paths lead around it; the others are only avoided, and paths may end right at them.
class NavObstacle : public Component
{
public:
    bool IsCarving() const { return carve_; }
    void SetCarving(bool carve);
    void SetBox(Vec3 center, Vec3 size);
    Shape GetShape() const; // a box, in the world

    void OnEnabled() override;
    void OnDisabled() override;
    void Describe(Fields& fields) override;

private:
    Vec3 center_{0, 1, 0}, size_{1, 2, 1};
    bool carve_ = false;
};

} // namespace Engine
