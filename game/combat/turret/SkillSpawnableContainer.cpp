#include "game/combat/turret/SkillSpawnableContainer.h"

#include "engine/content/Template.h"
#include "game/combat/turret/ISkillSpawnable.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"
#include "game/items/skills/SpawnSkillData.h"

#include <stdexcept>

namespace Tovak {

SkillSpawnableContainer::~SkillSpawnableContainer() = default;

uint8_t SkillSpawnableContainer::GUID() const
{
    return skillData->SpawnSkillGUID;
}

void SkillSpawnableContainer::Init(std::shared_ptr<SpawnSkillData> newSkillData,
                                   Engine::SceneObject& newOwner, int newLevel, uint8_t newTeam)
{
    skillData = std::move(newSkillData);
    owner = newOwner;
    level = newLevel;
    team = newTeam;
    pool = std::make_unique<Pool<ISkillSpawnable>>([this]() -> ISkillSpawnable& { return Make(); },
                                                   [](ISkillSpawnable&) {});
}

// Hidden until it stands where it was called to.
ISkillSpawnable& SkillSpawnableContainer::Make() const
{
    Engine::SceneObject& made = skillData->Template->Instantiate(
        nullptr, [](Engine::SceneObject& object) { object.SetActive(false); });
    auto* spawnable = made.Find<ISkillSpawnable>();
    if (!spawnable) {
        made.Destroy();
        throw std::logic_error(skillData->Template->Name() + " has no component that a skill can place");
    }
    Service<IMasterManagerService>().SetSpawnParentTransformAsParent(made);
    spawnable->Setup(skillData, *owner, level, team);
    return *spawnable;
}

void SkillSpawnableContainer::Spawn(Engine::Vec3 position, Engine::Quat rotation)
{
    pool->RequestObj(position, rotation);
}

void SkillSpawnableContainer::_Reset()
{
    pool->Clear();
}

void SkillSpawnableContainer::Dispose()
{
    pool->Clear();
}

} // namespace Tovak
