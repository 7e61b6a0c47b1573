#pragma once

#include "engine/math/Math.h"
#include "game/core/IResetable.h"

#include <cstdint>
#include <memory>

namespace Tovak {

class SpawnSkillData;

// Summons the units of a character's skills: a component that others look for.
class ISkillSpawnManager : public IResetable
{
public:
    virtual void AddSpawnObject(std::shared_ptr<SpawnSkillData> skillData, int level, uint8_t team) = 0;
    virtual void RemoveSpawnObject(uint8_t GUID) = 0; // the skill was put away, and its units go
    virtual void Spawn(uint8_t GUID, Engine::Vec3 position, Engine::Quat rotation) = 0;
    virtual void Dispose() = 0;
};

} // namespace Tovak
