/*
 * Forwards loading progress to the start screen's panel and destroys the whole screen when the
 * service is disposed of.
 */
#include "game/ui/screens/start/MenuUIService.h"

#include "game/ui/screens/start/MainMenuLoadingScreenUIController.h"

namespace Tovak {

void MenuUIService::UpdateLoadingBar(float normalizedValue, int textIndex)
{
    // Both calls go to the same panel, so the bar and its text are set together in one update.
    MainMenuLoadingScreenUIController& panel = mainMenuUIController->LoadingScreen();
    panel.UpdateLoadingBar(normalizedValue);
    panel.SetStatusText(textIndex);
}

void MenuUIService::EnableLoadingDataScreen(bool enable, bool instant)
{
    mainMenuUIController->LoadingScreen().Enable(enable, instant);
}

void MenuUIService::Dispose()
{
    // An empty Ref means there is no screen left to destroy.
    if (mainMenuUIController)
        mainMenuUIController->Object().Destroy();
}

} // namespace Tovak
