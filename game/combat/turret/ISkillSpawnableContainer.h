#pragma once

#include "engine/math/Math.h"
#include "game/core/IResetable.h"

#include <cstdint>
#include <memory>

namespace Engine {
class SceneObject;
}

namespace Tovak {

class SpawnSkillData;

// All that one skill of a character has placed or may place.
class ISkillSpawnableContainer : public IResetable
{
public:
    virtual uint8_t GUID() const = 0;
    virtual void Init(std::shared_ptr<SpawnSkillData> skillData, Engine::SceneObject& owner, int level,
                      uint8_t team) = 0;
    virtual void Spawn(Engine::Vec3 position, Engine::Quat rotation) = 0;
    virtual void Dispose() = 0;
};

} // namespace Tovak
