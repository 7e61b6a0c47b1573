/*
 * Signs the component up with the quality service while it is enabled. Start repeats this, which
 * is harmless: the service lists a handler once and just applies the settings again.
 */
#include "game/core/quality/QualityHandler.h"

#include "game/core/ServiceProvider.h"
#include "game/core/quality/IQualityService.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<QualityHandler> registration("QualityHandler");
}

void QualityHandler::OnEnabled()
{
    if (auto* quality = ServiceProvider::FindService<IQualityService>())
        quality->Register(*this);
}

void QualityHandler::OnStart()
{
    OnEnabled();
}

void QualityHandler::OnDisabled()
{
    if (auto* quality = ServiceProvider::FindService<IQualityService>())
        quality->Unregister(*this);
}

} // namespace Tovak
