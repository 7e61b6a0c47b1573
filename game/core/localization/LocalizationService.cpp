/*
 * Puts one shared-texts asset behind the service interface, as a component registered by name. The
 * asset comes in through `Describe`, and the getter hands it out.
 */
#include "engine/content/Fields.h"
#include "engine/scene/Component.h"
#include "game/core/localization/GlobalLocalizedStrings.h"
#include "game/core/localization/ILocalizationService.h"

namespace Tovak {

namespace {

class LocalizationService : public Engine::Component, public ILocalizationService
{
public:
    std::shared_ptr<GlobalLocalizedStrings> GetLocalizationGlobalString() const override { return strings; }
    void Describe(Engine::Fields& fields) override;

private:
    std::shared_ptr<GlobalLocalizedStrings> strings;
};

const Engine::RegisterComponent<LocalizationService> registration("LocalizationService");

} // namespace

void LocalizationService::Describe(Engine::Fields& f)
{
    // The field's name is the getter's, not the member's `strings`.
    f("GetLocalizationGlobalString", strings);
}

} // namespace Tovak
