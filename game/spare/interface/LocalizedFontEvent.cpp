/*
 * Keeps fonts and font materials in step with the selected language while the components are
 * enabled. Both components work alike: a locale change leads to Update, which looks up the asset
 * by locale code, sets it on the label and passes it on through an event.
 */
#include "game/spare/interface/LocalizedFontEvent.h"

#include "engine/content/Fields.h"
#include "engine/text/Localization.h"
#include "engine/ui/Font.h"
#include "engine/ui/Label.h"

namespace Tovak {

namespace {

const Engine::RegisterComponent<LocalizedFontEvent> fonts("LocalizedFontEvent");
const Engine::RegisterComponent<LocalizedFontMaterialEvent> materials("LocalizedFontMaterialEvent");

} // namespace

void LocalizedFontEvent::OnEnabled()
{
    Engine::Localization::Changed().Add(this, &LocalizedFontEvent::Update);
    // The subscription tells of later changes, so the language already selected is applied by
    // hand.
    Update(Engine::Localization::Selected());
}

void LocalizedFontEvent::OnDisabled()
{
    // Must name the same object and method as the Add in OnEnabled.
    Engine::Localization::Changed().Remove(this, &LocalizedFontEvent::Update);
}

void LocalizedFontEvent::Update(const Engine::Locale& locale)
{
    const std::shared_ptr<Engine::Font> font = AssetFor(locale.code, LocalizedFont);
    if (auto* label = Find<Engine::Label>())
        label->SetFont(font); // none: the theme's
    // Sent even when there is no label, and with null for a language that is not listed.
    UpdateFontEvent(font);
}

void LocalizedFontEvent::Describe(Engine::Fields& f)
{
    f("LocalizedFont", LocalizedFont);
}

void LocalizedFontMaterialEvent::OnEnabled()
{
    Engine::Localization::Changed().Add(this, &LocalizedFontMaterialEvent::Update);
    // Catches up with a language chosen while this was disabled.
    Update(Engine::Localization::Selected());
}

void LocalizedFontMaterialEvent::OnDisabled()
{
    Engine::Localization::Changed().Remove(this, &LocalizedFontMaterialEvent::Update);
}

void LocalizedFontMaterialEvent::Update(const Engine::Locale& locale)
{
    const std::shared_ptr<Engine::FontMaterial> material = AssetFor(locale.code, LocalizedFontMaterial);
    if (auto* label = Find<Engine::Label>())
        label->SetFontMaterial(material);
    UpdateFontMaterialEvent(material);
}

void LocalizedFontMaterialEvent::Describe(Engine::Fields& f)
{
    f("LocalizedFontMaterial", LocalizedFontMaterial);
}

} // namespace Tovak
