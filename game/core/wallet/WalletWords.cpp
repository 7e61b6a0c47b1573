/*
 * Adds two words to the driver, one that changes and prints the balances and one that kills the
 * process. Both are static objects, and they ask for the wallet only when the word is run.
 */
#include "engine/driver/Driver.h"
#include "engine/scene/Trackable.h"
#include "game/core/ServiceProvider.h"
#include "game/core/wallet/IResourcesService.h"

#include <csignal>

namespace Tovak {

namespace {

const Engine::DriverCheat wallet("wallet [DOLLARS GEMS TOKENS]",
                                 "the three balances, after these amounts were added",
                                 [](const Engine::Driver::Arguments& arguments) {
                                     // Takes no amounts or all three, in this order: "wallet 5 0
                                     // 0" adds 5 dollars and leaves the rest.
                                     auto& resources = Service<IResourcesService>();
                                     if (!arguments.empty()) {
                                         resources.AddDollars(std::stoi(arguments.at(0)));
                                         resources.AddGems(std::stoi(arguments.at(1)));
                                         resources.AddTokens(std::stoi(arguments.at(2)));
                                     }
                                     return std::to_string(resources.Dollars()) + " " +
                                            std::to_string(resources.Gems()) + " " +
                                            std::to_string(resources.Tokens());
                                 });

const Engine::DriverWord die("die [PAID]",
                             "ends the game on the spot, as an empty battery does; or as soon as money moves",
                             [](const Engine::Driver::Arguments& arguments) {
                                 // SIGKILL can't be caught, so no destructor or exit handler runs.
                                 // The open parameter list lets the same lambda be called directly
                                 // and serve as a listener that gets a currency and a balance.
                                 const auto end = [](auto...) { std::raise(SIGKILL); };
                                 // Static because the listener stays registered after this call
                                 // has returned.
                                 static const Engine::Trackable waiting;
                                 // Only the presence of an argument counts, not its text.
                                 if (arguments.empty())
                                     end();
                                 Service<IResourcesService>().OnResourceChanged().Add(&waiting, end);
                                 return std::string("ok");
                             });

} // namespace

} // namespace Tovak
