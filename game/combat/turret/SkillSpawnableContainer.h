#pragma once

#include "game/combat/turret/ISkillSpawnableContainer.h"
#include "game/core/pools/Pool.h"

namespace Tovak {

class ISkillSpawnable;

// The campaign's container, with a pool.
class SkillSpawnableContainer : public ISkillSpawnableContainer
{
public:
    ~SkillSpawnableContainer() override;

    uint8_t GUID() const override;
    void Init(std::shared_ptr<SpawnSkillData> skillData, Engine::SceneObject& owner, int level,
              uint8_t team) override;
    void Spawn(Engine::Vec3 position, Engine::Quat rotation) override;
    void _Reset() override; // destroys all of them
    void Dispose() override;

private:
    ISkillSpawnable& Make() const;

    std::shared_ptr<SpawnSkillData> skillData;
    Engine::Ref<Engine::SceneObject> owner;
    int level = 0;
    uint8_t team = 0;
    std::unique_ptr<Pool<ISkillSpawnable>> pool;
};

} // namespace Tovak
