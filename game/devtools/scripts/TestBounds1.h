#pragma once

#include "engine/math/Math.h"
#include "engine/scene/Component.h"

#include <vector>

namespace Tovak {

// Finds where a line leaves a polygon of markers. Everything happens on the ground: heights don't count.
class TestBounds1 : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnStart() override;
    void OnUpdate() override;

    // Of the line's crossings with the edges, the one nearest to `point`, before or behind it; zero when
    // there is none. Leaves a cube at `point` and a cylinder at what was found.
    Engine::Vec3 GetCloserPointToBounds(Engine::Vec3 direction, Engine::Vec3 point);
    bool IsPointWithinMapBoundsRectangle(Engine::Vec3 point);
    // Of two lines without end; `point` is `p1` when they don't cross.
    static bool CheckIfLinesIntersect(Engine::Vec3& point, Engine::Vec3 p1, Engine::Vec3 d1, Engine::Vec3 p2,
                                      Engine::Vec3 d2);

private:
    void Draw(const std::vector<Engine::Ref<Engine::SceneObject>>& corners, bool closed, Engine::Color color);

    std::vector<Engine::Ref<Engine::SceneObject>> boundCorners, points;
    Engine::Vec2 boundMins{0}, boundMaxs{0}; // x and z
    bool boundsSet = false;
};

} // namespace Tovak
