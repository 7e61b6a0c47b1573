#pragma once

#include "game/campaign/markers/PropPoint.h"
#include "game/campaign/markers/Tracked.h"

namespace Tovak {

// Where the hero (point 0) and his companion (point 1) begin a map.
class StartPoint : public TrackedWhileEnabled<StartPoint, PropPoint>
{
public:
    void Describe(Engine::Fields& fields) override;

    const std::vector<Engine::Ref<Engine::SceneObject>>& Points() const { return points; }
    // On the ground below the point; the marker's own place for an index beyond them.
    Engine::Vec3 GetStartPosition(int index) const;
    Engine::SceneObject& GetStartTransformRaw(int index) const;

private:
    std::vector<Engine::Ref<Engine::SceneObject>> points;
};

} // namespace Tovak
