#pragma once

#include "engine/scene/Component.h"

namespace Engine {

// Something that agents walk around. A carving one also cuts its place out of the mesh, so that
// paths lead around it; the others are only avoided, and paths may end right at them.
class NavObstacle : public Component
{
public:
    bool IsCarving() const { return carve_; }
    void SetCarving(bool carve);
    Vec3 Size() const { return size_; }
    float Radius() const { return 0.5f * (size_.x > size_.z ? size_.x : size_.z); }

    void OnEnabled() override;
    void OnDisabled() override;
    void Describe(Fields& fields) override;

private:
    friend class NavigationSystem;
    Vec3 center_{0, 1, 0}, size_{1, 2, 1}; // a box in the object's frame
    bool carve_ = false;
};

} // namespace Engine
