#pragma once

#include "game/campaign/markers/Tracked.h"

namespace Tovak {

// The cannon's other end: where the two come down.
class CannonPoint : public TrackedWhileEnabled<CannonPoint>
{
public:
    void Describe(Engine::Fields& fields) override;

    Engine::SceneObject* StartPoint() const { return startPoint.Get(); }
    Engine::SceneObject& DizLandingPoint() const { return *dizLandingPoint; }
    Engine::SceneObject& DazuLandingPoint() const { return *dazuLandingPoint; }

private:
    Engine::Ref<Engine::SceneObject> startPoint, dizLandingPoint, dazuLandingPoint;
};

} // namespace Tovak
