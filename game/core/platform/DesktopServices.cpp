/*
 * Assembles the desktop set of platform services. Each implementation is created here and owned by
 * the returned `Services` through a unique pointer. Game services, analytics and device get a path
 * under `dataFolder`, and `headless` is passed on to notifications, device and network.
 */
#include "game/core/platform/DesktopAdvertising.h"
#include "game/core/platform/DesktopAnalytics.h"
#include "game/core/platform/DesktopDevice.h"
#include "game/core/platform/DesktopGameServices.h"
#include "game/core/platform/DesktopNetwork.h"
#include "game/core/platform/DesktopNotifications.h"
#include "game/core/platform/DesktopReviews.h"
#include "game/platform/Services.h"

namespace Platform {

Services DesktopServices(const std::filesystem::path& dataFolder, bool headless)
{
    Services services;
    // The slash joins paths without touching the disk: `save` becomes `save/player.key`.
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
