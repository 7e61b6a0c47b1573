#pragma once

#include "game/campaign/markers/PropPoint.h"
#include "game/campaign/markers/Tracked.h"

namespace Tovak {

// Something that the companion sits on.
class Bench : public TrackedWhileEnabled<Bench, PropPoint>
{
public:
    void Describe(Engine::Fields& fields) override;

    Engine::Vec3 GetWorldPosition() const override; // of the place in front of it
    Engine::Vec3 GetNavPosition() override;
    bool NeedDirectionToInteract() const override { return true; }
    Engine::Vec3 LookAtDirectionToInteract() const override;

private:
    Engine::Ref<Engine::SceneObject> entryTransform;
};

} // namespace Tovak
