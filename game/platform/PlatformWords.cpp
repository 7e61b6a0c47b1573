/*
 * Defines driver commands that change how the desktop services behave and list what they hold.
 * Each command fetches its service when it runs, casts it to the desktop class and calls a setter
 * or getter there that the common interface lacks. Wrong arguments end in an exception, success in
 * a short text.
 */
#include "engine/driver/Driver.h"
#include "game/platform/DesktopAdvertising.h"
#include "game/platform/DesktopGameServices.h"
#include "game/platform/DesktopNetwork.h"
#include "game/platform/DesktopNotifications.h"
#include "game/platform/Services.h"

#include "engine/content/EnumNames.h"

#include <stdexcept>

// What the platform adds to the written commands: how it behaves, and what it was asked to show.
namespace Platform {

namespace {

using Arguments = Engine::Driver::Arguments;

// The cast to a reference throws std::bad_cast when the service in use is of another class, so a
// command can't act on the wrong one.
template <class Desktop, class Service> Desktop& On(const std::unique_ptr<Service>& service)
{
    return dynamic_cast<Desktop&>(*service);
}

bool IsOn(const Arguments& arguments)
{
    // A missing argument makes at throw std::out_of_range before the word is compared.
    const std::string& word = arguments.at(0);
    if (word != "on" && word != "off")
        throw std::runtime_error("on or off, not " + word);
    return word == "on";
}

const Engine::DriverWord signIn("platform-sign-in STATUS",
                                "how the platform's sign-ins end: Success, InternalError, Canceled",
                                [](const Arguments& arguments) {
                                    for (const Engine::EnumName& status : Engine::NamesOf<SignInStatus>())
                                        if (status.name == arguments.at(0)) {
                                            // Sets the outcome of later sign-ins; a player who is
                                            // signed in stays so until the next one.
                                            On<DesktopGameServices>(Services::Get().gameServices)
                                                .SetNextStatus(static_cast<SignInStatus>(status.value));
                                            return std::string("ok");
                                        }
                                    throw std::runtime_error("no such status: " + arguments[0]);
                                });

const Engine::DriverWord network("network on|off", "as if the cable were in or out",
                                 [](const Arguments& arguments) {
                                     // Inverted, as the setter asks for the opposite: "network
                                     // off" cuts the connection. Pings already under way go on.
                                     On<DesktopNetwork>(Services::Get().network).SetCut(!IsOn(arguments));
                                     return std::string("ok");
                                 });

const Engine::DriverWord
    ads("ads on|off", "whether there are videos to show", [](const Arguments& arguments) {
        // Inverted as well: "ads off" means sold out. A change of readiness is signalled to the
        // game at once.
        On<DesktopAdvertising>(Services::Get().advertising).SetSoldOut(!IsOn(arguments));
        return std::string("ok");
    });

const Engine::DriverWord
    permission("notifications-allowed on|off", "the device's permission to notify",
               [](const Arguments& arguments) {
                   // Not inverted. Switching it off leaves the schedule alone, but what falls due
                   // meanwhile isn't shown.
                   On<DesktopNotifications>(Services::Get().notifications).SetPermitted(IsOn(arguments));
                   return std::string("ok");
               });

const Engine::DriverWord list("notifications", "what is scheduled: number and title", [](const Arguments&) {
    std::string text;
    // In order of id, so 1 with title Gift and 4 with title Race give "1 Gift, 4 Race".
    for (const auto& [id, notification] : On<DesktopNotifications>(Services::Get().notifications).Scheduled())
        text += (text.empty() ? "" : ", ") + std::to_string(id) + " " + notification.title;
    return text.empty() ? std::string("none") : text;
});

} // namespace

} // namespace Platform
