#include "engine/driver/Driver.h"
#include "game/core/ServiceProvider.h"
#include "game/core/wallet/IResourcesService.h"

namespace Tovak {

namespace {

const Engine::DriverWord wallet("wallet [DOLLARS GEMS TOKENS]",
                                "the three balances, after these amounts were added",
                                [](const Engine::Driver::Arguments& arguments) {
                                    auto& resources = ServiceProvider::GetService<IResourcesService>();
                                    if (!arguments.empty()) {
                                        resources.AddDollars(std::stoi(arguments.at(0)));
                                        resources.AddGems(std::stoi(arguments.at(1)));
                                        resources.AddTokens(std::stoi(arguments.at(2)));
                                    }
                                    return std::to_string(resources.Dollars()) + " " +
                                           std::to_string(resources.Gems()) + " " +
                                           std::to_string(resources.Tokens());
                                });

} // namespace

} // namespace Tovak
