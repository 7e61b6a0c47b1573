#include "game/campaign/markers/Bench.h"

#include "engine/content/Fields.h"
#include "engine/log/Log.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<Bench> registration("Bench");
}

void Bench::Describe(Engine::Fields& f)
{
    f("entryTransform", entryTransform);
}

Engine::Vec3 Bench::GetWorldPosition() const
{
    return entryTransform->Position();
}

Engine::Vec3 Bench::GetNavPosition()
{
    const Engine::Vec3 position = PropPoint::GetNavPosition();
    if (!navPosition)
        Engine::Log::Error("Failed to get valid nav mesh point. Bench will not added to Tracker!");
    return position;
}

Engine::Vec3 Bench::LookAtDirectionToInteract() const
{
    return entryTransform->Forward();
}

} // namespace Tovak
