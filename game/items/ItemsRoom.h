#pragma once

#include "engine/scene/Ref.h"

#include <memory>

namespace Engine {
class Fields;
class Template;
} // namespace Engine

namespace Tovak {

class ContainerCeremonyUIController;
class PlayerLevelDatabase;
class ServiceRoster;
class UpgradeDatabase;

// What items bring to the game: their settings in the main scene and their services.
struct ItemsRoom
{
    std::shared_ptr<PlayerLevelDatabase> playerLevelDB;
    std::shared_ptr<UpgradeDatabase> upgrades;
    std::shared_ptr<Engine::Template> ceremonyStage;
    Engine::Ref<ContainerCeremonyUIController> ceremonyScreen;

    void Describe(Engine::Fields& fields);
    void Register(ServiceRoster& services) const;
};

} // namespace Tovak
