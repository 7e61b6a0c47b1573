#pragma once

#include "engine/scene/Component.h"
#include "game/core/ITrackable.h"
#include "game/core/ITracker.h"
#include "game/core/ServiceProvider.h"

namespace Tovak {

// A place in a map that others look for by its kind.
class Marker : public Engine::Component, public ITrackable
{
public:
    Engine::Vec3 GetWorldPosition() const override { return GetTransform().Position(); }
};

// `Self` is in the tracker of its own kind while it is enabled: it sleeps with its sub-map.
template <class Self, class Base = Marker> class TrackedWhileEnabled : public Base
{
public:
    void OnEnabled() override { Service<ITracker<Self>>().Register(static_cast<Self*>(this)); }
    void OnDisabled() override
    {
        if (auto* tracker = ServiceProvider::FindService<ITracker<Self>>())
            tracker->Unregister(static_cast<Self*>(this));
    }
};

// The same from its start to its end, so that it can be found and switched on while it sleeps.
template <class Self, class Base = Marker> class TrackedWhileAlive : public Base
{
public:
    void OnStart() override { Service<ITracker<Self>>().Register(static_cast<Self*>(this)); }
};

} // namespace Tovak
