/*
 * Keeps the installed set of services in one PerWorld holder and takes a non-null device as the
 * sign that Install has run.
 */
#include "game/platform/Services.h"

#include "engine/scene/PerWorld.h"

#include <stdexcept>

namespace Platform {

namespace {
Engine::PerWorld<Services> installed;
}

Services& Services::Get()
{
    if (!installed.Get().device)
        throw std::logic_error("the platform's services are not installed yet");
    return installed.Get();
}

void Services::Install(Services services)
{
    installed.Set(std::move(services));
}

} // namespace Platform
