#pragma once

#include "engine/math/Math.h"
#include "game/core/IService.h"

namespace Tovak {

class SplatterManager;

// Blots of paint that a fight leaves on the ground.
class ISplatterService : public IService
{
public:
    virtual Tovak::SplatterManager* SplatterManager() const = 0; // or none
    virtual void Spawn(Engine::Vec3 point) = 0;
    virtual void Spawn(Engine::Vec3 point, Engine::Vec3 direction) = 0; // drawn out along it
};

} // namespace Tovak
