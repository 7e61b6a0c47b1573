#include "engine/log/Log.h"
#include "engine/net/NetworkObject.h"
#include "game/combat/ISkillSpawnManager.h"
#include "game/combat/turret/SkillSpawnableContainer.h"
#include "game/items/skills/SpawnSkillData.h"
#include "game/multiplayer/avatar/skills/NetworkSkillSpawnableContainer.h"

#include <map>

namespace Tovak {

namespace {

class SkillSpawnManager : public Engine::Component, public ISkillSpawnManager
{
public:
    void OnDestroyed() override { Dispose(); }

    void AddSpawnObject(std::shared_ptr<SpawnSkillData> skillData, int level, uint8_t team) override
    {
        if (spawnableContainers.contains(skillData->SpawnSkillGUID)) {
            Engine::Log::Error("Attempting to add same spawnable! with GUID: " +
                               std::to_string(skillData->guid));
            return;
        }
        std::unique_ptr<ISkillSpawnableContainer> container;
        if (Find<Engine::NetworkObject>())
            container = std::make_unique<NetworkSkillSpawnableContainer>();
        else
            container = std::make_unique<SkillSpawnableContainer>();
        container->Init(skillData, Object(), level, team);
        spawnableContainers.emplace(skillData->SpawnSkillGUID, std::move(container));
    }

    void RemoveSpawnObject(uint8_t GUID) override
    {
        const auto found = spawnableContainers.find(GUID);
        if (found == spawnableContainers.end())
            return;
        found->second->Dispose();
        spawnableContainers.erase(found);
    }

    void Spawn(uint8_t GUID, Engine::Vec3 position, Engine::Quat rotation) override
    {
        const auto found = spawnableContainers.find(GUID);
        if (found != spawnableContainers.end())
            found->second->Spawn(position, rotation);
        else
            Engine::Log::Error("Attempting to spawn non existent spawnable!");
    }

    void _Reset() override
    {
        for (const auto& [GUID, container] : spawnableContainers)
            container->_Reset();
    }

    void Dispose() override
    {
        for (const auto& [GUID, container] : spawnableContainers)
            container->Dispose();
        spawnableContainers.clear();
    }

private:
    std::map<uint8_t, std::unique_ptr<ISkillSpawnableContainer>> spawnableContainers;
};

const Engine::RegisterComponent<SkillSpawnManager> registration("SkillSpawnManager");

} // namespace

} // namespace Tovak
