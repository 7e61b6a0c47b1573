/*
 * Lets the settings screen serve as the pause menu: it is open while the tracker's current screen
 * is the settings, and opening it moves forward to them.
 */
#include "game/campaign/levels/PauseMenu.h"

#include "game/core/ServiceProvider.h"
#include "game/ui/framework/navigator/ScreensActivityTracker.h"
#include "game/ui/screens/settings/ISettingsUIService.h"

namespace Tovak::PauseMenu {

namespace {

IUIScreenController& Settings()
{
    return Service<ISettingsUIService>().GetController();
}

} // namespace

bool IsOpen()
{
    return ScreensActivityTracker::Instance()->Current() == &Settings();
}

void Open()
{
    if (!IsOpen())
        ScreensActivityTracker::Instance()->MoveForward({.targetScreen = Settings()});
}

} // namespace Tovak::PauseMenu
