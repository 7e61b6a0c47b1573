#pragma once

#include "engine/scene/Component.h"
#include "game/campaign/maps/WalkableGround.h"
#include "game/campaign/markers/IProp.h"

namespace Tovak {

// A place to walk to that keeps its point on the ground once it has found it.
class PropPoint : public Engine::Component, public IProp
{
public:
    Engine::Vec3 GetWorldPosition() const override { return GetTransform().Position(); }
    Engine::Vec3 GetNavPosition() override { return spot.Near(GetWorldPosition()); }
    bool NeedDirectionToInteract() const override { return false; }
    Engine::Vec3 LookAtDirectionToInteract() const override { return Engine::Vec3(0); }

private:
    WalkableGround::Spot spot;
};

// The same for one that may be moved.
class MovingPropPoint : public PropPoint
{
public:
    Engine::Vec3 GetNavPosition() override
    {
        return WalkableGround::Nearest(GetWorldPosition()).value_or(GetWorldPosition());
    }
};

} // namespace Tovak
