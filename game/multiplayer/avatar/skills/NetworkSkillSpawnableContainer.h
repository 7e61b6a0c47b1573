#pragma once

#include "engine/scene/Ref.h"
#include "game/combat/turret/ISkillSpawnableContainer.h"

namespace Tovak {

class NetworkTurretController;

// A match's container: its one unit waits far off, and each use of the skill calls it. Only the server has
// it.
class NetworkSkillSpawnableContainer : public ISkillSpawnableContainer
{
public:
    ~NetworkSkillSpawnableContainer() override { Dispose(); }

    uint8_t GUID() const override;
    void Init(std::shared_ptr<SpawnSkillData> skillData, Engine::SceneObject& owner, int level,
              uint8_t team) override;
    void Spawn(Engine::Vec3 position, Engine::Quat rotation) override;
    void _Reset() override {}
    void Dispose() override;

private:
    std::shared_ptr<SpawnSkillData> skillData;
    Engine::Ref<NetworkTurretController> turret;
};

} // namespace Tovak
