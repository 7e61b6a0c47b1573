/*
 * Registers two written commands, one that adds experience and one that levels upgrades free of
 * charge. Both reach the game through its services and answer with a text.
 */
#include "engine/driver/Driver.h"
#include "game/core/ServiceProvider.h"
#include "game/items/progress/IPlayerLevelService.h"
#include "game/items/progress/IUpgradesService.h"
#include "game/items/progress/UpgradeData.h"

// What the player's progress adds to the written commands.
namespace Tovak {

namespace {

const Engine::DriverCheat
    experience("experience [NUMBER]",
               "the player's level, and what he has towards the next, after so much was added",
               [](const Engine::Driver::Arguments& words) {
                   auto& level = Service<IPlayerLevelService>();
                   // Without a number it just reports.
                   if (!words.empty())
                       level.AddExp(std::stoi(words[0]));
                   // The answer is what the hub last showed, which new experience moves on while
                   // the player is in the hub.
                   int current = 0, next = 0, number = 0;
                   level.GetHubValues(current, next, number);
                   return std::to_string(number) + " " + std::to_string(current);
               });

const Engine::DriverCheat
    train("train LEVELS", "gives the player so many levels of every upgrade, as far as they go",
          [](const Engine::Driver::Arguments& words) {
              auto& upgrades = Service<IUpgradesService>();
              // Asking for 5 with an upgrade at 8 of 10 gives 2, so none is taken past its highest
              // level.
              for (const auto& upgrade : upgrades.GetAllUpgrades())
                  upgrades.AddLevelsToUpgradeWithoutCharge(
                      *upgrade, std::min(std::stoi(words.at(0)), upgrade->HighestLevel() - upgrade->Level()));
              return std::string("ok");
          });

} // namespace

} // namespace Tovak
