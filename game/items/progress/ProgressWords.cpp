#include "engine/driver/Driver.h"
#include "game/core/ServiceProvider.h"
#include "game/items/progress/IPlayerLevelService.h"

// What the player's progress adds to the written commands.
namespace Tovak {

namespace {

const Engine::DriverWord experience("experience [NUMBER]", "the player's level, after so much was added",
                                    [](const Engine::Driver::Arguments& words) {
                                        auto& level = ServiceProvider::GetService<IPlayerLevelService>();
                                        if (!words.empty())
                                            level.AddExp(std::stoi(words[0]));
                                        return std::to_string(level.GetCurrentLevel());
                                    });

} // namespace

} // namespace Tovak
