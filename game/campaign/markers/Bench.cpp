/*
 * Keeps a bench in its tracker while it is enabled, and takes its position, its facing and its
 * place on walkable ground from entryTransform, which must be set.
 */
#include "game/campaign/markers/Bench.h"

#include "engine/content/Fields.h"
#include "engine/log/Log.h"
#include "game/core/ITracker.h"
#include "game/core/ServiceProvider.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<Bench> registration("Bench");
}

void Bench::Describe(Engine::Fields& f)
{
    f("entryTransform", entryTransform);
}

void Bench::OnEnabled()
{
    Service<ITracker<Bench>>().Register(this);
}

void Bench::OnDisabled()
{
    if (auto* tracker = ServiceProvider::FindService<ITracker<Bench>>())
        tracker->Unregister(this);
}

Engine::Vec3 Bench::GetWorldPosition() const
{
    return entryTransform->Position();
}

Engine::Vec3 Bench::GetNavPosition()
{
    const Engine::Vec3 position = spot.Near(GetWorldPosition());
    // Only a place that was found is remembered, so each failing call searches and logs again, and
    // returns the entry position itself.
    if (!spot.IsFound())
        Engine::Log::Error("Failed to get valid nav mesh point. Bench will not added to Tracker!");
    return position;
}

Engine::Vec3 Bench::LookAtDirectionToInteract() const
{
    return entryTransform->Forward();
}

} // namespace Tovak
