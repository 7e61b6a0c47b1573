#include "game/core/localization/LocalizationService.h"

#include "engine/content/Fields.h"
#include "game/core/localization/GlobalLocalizedStrings.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<LocalizationService> registration("LocalizationService");
}

void LocalizationService::Describe(Engine::Fields& f)
{
    f("GetLocalizationGlobalString", strings);
}

} // namespace Tovak
