#pragma once

#include "game/combat/EffectData.h"

#include <memory>

namespace Engine {
class SceneObject;
}
namespace Tovak {

class Effect;

// The timed effects of one unit: a component that others look for.
class IEffectsManager
{
public:
    virtual ~IEffectsManager() = default;
    // 0 takes the effect's own value or duration. A running one of the same id is replaced.
    virtual void AddEffect(std::shared_ptr<Effect> effect, float value, float duration) = 0;
    virtual void AddEffect(const EffectData& effectData) = 0;
    virtual Engine::SceneObject& SkillParticlesTransform() const = 0; // where skills show their particles
    virtual void StopAllEffects() = 0;
};

} // namespace Tovak
