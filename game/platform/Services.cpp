#include "game/platform/Services.h"

#include <stdexcept>

namespace Platform {

namespace {
Services installed;
}

Services& Services::Get()
{
    if (!installed.device)
        throw std::logic_error("the platform's services are not installed yet");
    return installed;
}

void Services::Install(Services services)
{
    installed = std::move(services);
}

} // namespace Platform
