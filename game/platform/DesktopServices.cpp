/*
 * Puts together the desktop's implementations of the platform services and hands them over as one
 * set, which owns them. Player key, event log and device identifier lie in the given data folder,
 * so another folder means another player and device. The headless flag goes to the three services
 * that would otherwise reach outside the game.
 */
#include "game/platform/DesktopAdvertising.h"
#include "game/platform/DesktopAnalytics.h"
#include "game/platform/DesktopDevice.h"
#include "game/platform/DesktopGameServices.h"
#include "game/platform/DesktopNetwork.h"
#include "game/platform/DesktopNotifications.h"
#include "game/platform/DesktopReviews.h"
#include "game/platform/Services.h"

namespace Platform {

Services DesktopServices(const std::filesystem::path& dataFolder, bool headless)
{
    Services services;
    services.gameServices = std::make_unique<DesktopGameServices>(dataFolder / "player.key");
    services.reviews = std::make_unique<DesktopReviews>();
    services.advertising = std::make_unique<DesktopAdvertising>();
    services.analytics = std::make_unique<DesktopAnalytics>(dataFolder / "events.log");
    services.notifications = std::make_unique<DesktopNotifications>(headless);
    services.device = std::make_unique<DesktopDevice>(dataFolder / "device", headless);
    services.network = std::make_unique<DesktopNetwork>(headless);
    return services;
}

} // namespace Platform
