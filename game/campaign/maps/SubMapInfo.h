#pragma once

#include "engine/math/Math.h"
#include "engine/scene/Component.h"

#include <optional>

namespace Tovak {

// The playable ground of a sub-map, and where hero and dog stand on it. Heights do not count.
class SubMapInfo : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;

    Engine::SceneObject* DizTargetPoint() const { return dizTargetPoint.Get(); }
    Engine::SceneObject* DazuTargetPoint() const { return dazuTargetPoint.Get(); }
    Engine::SceneObject* DizLookPoint() const { return dizLookPoint.Get(); }
    Engine::SceneObject* DazuLookPoint() const { return dazuLookPoint.Get(); }
    Engine::SceneObject* MergeTargetPoint() const { return mergeTargetPoint.Get(); }
    float MapRange() const { return mapRange; }

    bool IsPointWithinMapRangeRectangle(Engine::Vec3 point) const; // the square around this object
    bool IsPointWithinMapBoundsRectangle(Engine::Vec3 point);      // the box around the corners
    // From the side that the position lies on, back into the ground.
    Engine::Vec3 GetBoundsNormal(Engine::Vec3 position) const;
    // Where the line through the point meets the nearest edge; zero when it meets none.
    Engine::Vec3 GetCloserPointToBounds(Engine::Vec3 direction, Engine::Vec3 point);
    // The end of a way, or the edge of the ground on that way if the end lies outside.
    Engine::Vec3 KeepWithinBounds(Engine::Vec3 direction, Engine::Vec3 end);
    // Endless lines, each by a point and its direction. `point` lies on the first.
    static bool CheckIfLinesIntersect(Engine::Vec3 point1, Engine::Vec3 direction1, Engine::Vec3 point2,
                                      Engine::Vec3 direction2, Engine::Vec3& point);

private:
    std::optional<Engine::Vec3> NearestEdge(Engine::Vec3 direction, Engine::Vec3 point);

    Engine::Ref<Engine::SceneObject> dizTargetPoint, dazuTargetPoint, dizLookPoint, dazuLookPoint;
    Engine::Ref<Engine::SceneObject> mergeTargetPoint;
    std::vector<Engine::Ref<Engine::SceneObject>> boundCorners; // in order around the ground
    float mapRange = 10;                                        // half a side of the square
    Engine::Vec2 boundMins{0}, boundMaxs{0};                    // x and z
    bool boundsSet = false;
};

} // namespace Tovak
