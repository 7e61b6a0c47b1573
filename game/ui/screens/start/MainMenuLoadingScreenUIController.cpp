/*
 * Drives the start screen's loading panel: the value of the bar, the status line and the panel's
 * coming and going. The three are independent, so the bar and text can be set before the panel is
 * shown.
 */
#include "game/ui/screens/start/MainMenuLoadingScreenUIController.h"

#include "engine/content/Fields.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<MainMenuLoadingScreenUIController> registration("MainMenuLoadingScreenUIController");
}

void MainMenuLoadingScreenUIController::Describe(Fields& f)
{
    f("statusText", statusText)("loadingBar", loadingBar);
    f("statusLocalizedStrings", statusLocalizedStrings);
    transition.Describe(f);
    // SetStatusText indexes this list, so content must supply an entry for each status from 0 to
    // 6.
    f.Check(statusLocalizedStrings.size() >= 7, "statusLocalizedStrings", "the texts of the statuses 0 to 6");
}

void MainMenuLoadingScreenUIController::UpdateLoadingBar(float valueNormalized)
{
    loadingBar->SetValue(valueNormalized);
}

void MainMenuLoadingScreenUIController::SetStatusText(int statusTextIndex)
{
    // Only -1 means no text. Another negative number becomes a huge index after the cast, and at()
    // throws for it just as for one past the end.
    const bool isNone = statusTextIndex == -1;
    statusText->SetText(isNone ? "" : statusLocalizedStrings.at(static_cast<size_t>(statusTextIndex)).Get());
}

void MainMenuLoadingScreenUIController::Enable(bool enable, bool instant)
{
    // The flag chooses the pair, Show and Hide or Open and Close, and enable chooses within it.
    if (instant)
        enable ? transition.Show() : transition.Hide();
    else
        enable ? transition.Open() : transition.Close();
}

} // namespace Tovak
