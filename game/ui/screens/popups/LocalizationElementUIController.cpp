/*
 * Makes one flag act as the switch for one language. The first time it is enabled, it checks
 * whether the game has that language; if not, it changes the flag's material and removes the
 * button and itself. Otherwise a tap selects the language, and the border and tick follow the
 * change event rather than the tap, so all elements stay in step.
 */
#include "game/ui/screens/popups/LocalizationElementUIController.h"

#include "engine/content/Fields.h"
#include "engine/settings/Settings.h"
#include "engine/text/Localization.h"
#include "engine/ui/Image.h"
#include "engine/visual/Material.h"
#include "game/core/localization/LocaleFlagsDB.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"

#include <algorithm>

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<LocalizationElementUIController> registration("LocalizationElementUIController");
}

void LocalizationElementUIController::Describe(Fields& f)
{
    f("localeId", localeId)("activeBorderImage", activeBorderImage)("activeTickImage", activeTickImage);
    f("unavailableMaterial", unavailableMaterial)("flagsDB", flagsDB);
    // OnCreated uses the flags without a test, so they have to be set.
    f.Check(flagsDB != nullptr, "flagsDB", "the name of a LocaleFlagsDB");
}

void LocalizationElementUIController::OnCreated()
{
    button = Find<ButtonWithFeedbacks>();
    flagImage = Find<Image>();
    flagImage->SetSprite(flagsDB->GetFlag(localeId));
}

void LocalizationElementUIController::OnEnabled()
{
    // Done once only, since every further pass would add another click listener.
    if (!std::exchange(isChecked, true)) {
        const auto& locales = Localization::Locales();
        SetAvailable(std::any_of(locales.begin(), locales.end(),
                                 [this](const Locale& locale) { return locale.code == localeId; }));
    }
    // An element without a button has nothing to select, so it does not subscribe.
    if (!button)
        return;
    Localization::Changed().Add(this, &LocalizationElementUIController::OnLocaleChanged);
    // The language may have changed while this element was disabled and not listening, so the
    // marks are set at once.
    OnLocaleChanged(Localization::Selected());
}

void LocalizationElementUIController::OnDisabled()
{
    Localization::Changed().Remove(this, &LocalizationElementUIController::OnLocaleChanged);
}

void LocalizationElementUIController::SetAvailable(bool available)
{
    if (available)
        return button->AddListenerBeforeFeedbacks(this, &LocalizationElementUIController::OnClick);
    flagImage->SetMaterial(unavailableMaterial);
    ShowSelected(false);
    button->Remove();
    Remove();
}

void LocalizationElementUIController::OnLocaleChanged(const Locale& locale)
{
    ShowSelected(locale.code == localeId);
}

void LocalizationElementUIController::ShowSelected(bool selected)
{
    activeBorderImage->Object().SetActive(selected);
    activeTickImage->Object().SetActive(selected);
}

void LocalizationElementUIController::OnClick()
{
    // Saving comes before the early return below, so tapping the language already in use still
    // records it as the player's choice.
    if (!OnSelected) {
        Settings::SetText("selected-locale-custom", localeId);
        Settings::SetInt("has_selected_loca", 1);
        Settings::Flush();
    }
    if (Localization::Selected().code == localeId)
        return;
    // The language is switched before the owner hears of it, so its callback already runs with the
    // new one selected.
    Localization::Select(localeId);
    if (OnSelected)
        OnSelected(localeId);
}

} // namespace Tovak
