#pragma once

#include "game/core/pools/ISpawnable.h"

#include <cstdint>
#include <memory>

namespace Tovak {

class SpawnSkillData;

// What a skill places in the world.
class ISkillSpawnable : public ISpawnable
{
public:
    // Once, by the container that made it.
    virtual void Setup(std::shared_ptr<SpawnSkillData> skillData, Engine::SceneObject& owner, int level,
                       uint8_t team) = 0;
};

} // namespace Tovak
