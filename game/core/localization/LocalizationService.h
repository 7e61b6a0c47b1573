/*
 * Declares a component that serves the shared texts; its pointer starts null, and each caller of
 * the getter gets shared ownership of them.
 */
#pragma once

#include "engine/scene/Component.h"
#include "game/core/localization/ILocalizationService.h"

namespace Tovak {

class LocalizationService : public Engine::Component, public ILocalizationService
{
public:
    std::shared_ptr<GlobalLocalizedStrings> GetLocalizationGlobalString() const override { return strings; }
    void Describe(Engine::Fields& fields) override;

private:
    std::shared_ptr<GlobalLocalizedStrings> strings;
};

} // namespace Tovak
