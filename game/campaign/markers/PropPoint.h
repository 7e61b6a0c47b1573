#pragma once

#include "engine/scene/Component.h"
#include "game/campaign/markers/IProp.h"

#include <optional>

namespace Tovak {

// A place to walk to that keeps its point on the ground once it has found it.
class PropPoint : public Engine::Component, public IProp
{
public:
    Engine::Vec3 GetWorldPosition() const override { return GetTransform().Position(); }
    Engine::Vec3 GetNavPosition() override;
    bool NeedDirectionToInteract() const override { return false; }
    Engine::Vec3 LookAtDirectionToInteract() const override { return Engine::Vec3(0); }

protected:
    std::optional<Engine::Vec3> navPosition;
};

// The same for one that may be moved.
class MovingPropPoint : public PropPoint
{
public:
    Engine::Vec3 GetNavPosition() override;
};

} // namespace Tovak
