#pragma once

#include "game/platform/Advertising.h"
#include "game/platform/Analytics.h"
#include "game/platform/Device.h"
#include "game/platform/GameServices.h"
#include "game/platform/Network.h"
#include "game/platform/Notifications.h"
#include "game/platform/Reviews.h"

#include <filesystem>
#include <memory>

namespace Platform {

// One of each of the platform's services.
struct Services
{
    std::unique_ptr<GameServices> gameServices;
    std::unique_ptr<Reviews> reviews;
    std::unique_ptr<Advertising> advertising;
    std::unique_ptr<Analytics> analytics;
    std::unique_ptr<Notifications> notifications;
    std::unique_ptr<Device> device;
    std::unique_ptr<Network> network;

    // What the game uses; raises before Install. Installing replaces all of them.
    static Services& Get();
    static void Install(Services services);
};

// The desktop's, with their files in `dataFolder`. Headless ones open and show nothing outside the game.
Services DesktopServices(const std::filesystem::path& dataFolder, bool headless);

} // namespace Platform
