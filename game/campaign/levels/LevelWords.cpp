#include "engine/content/EnumNames.h"
#include "engine/driver/Driver.h"
#include "game/campaign/IMapsManagerService.h"
#include "game/core/ServiceProvider.h"
#include "game/flow/MasterGameManager.h"

// What the campaign adds to the written commands.
namespace Tovak {

namespace {

using Arguments = Engine::Driver::Arguments;

const Engine::DriverWord
    start("level NUMBER", "starts a campaign level, counted from 1 over all difficulties",
          [](const Arguments& words) {
              auto& maps = ServiceProvider::GetService<IMapsManagerService>();
              const int index = std::stoi(words.at(0)) - 1;
              if (index < 0 || index >= 3 * maps.LevelsCountPerDifficulty())
                  throw std::runtime_error("there is no such level");
              maps.SetSelectedLevelIndex(index);
              MasterGameManager::Instance()->OnMapInfoSelected(maps.GetSelectedMapInfo());
              return std::string("ok");
          });

const Engine::DriverWord
    place("sub-map", "which sub-map of the level is current, from 0", [](const Arguments&) {
        return std::to_string(ServiceProvider::GetService<IMapsManagerService>().CurrentSubMapIndex());
    });

} // namespace

} // namespace Tovak
