#pragma once

#include "game/core/IService.h"
#include "game/core/wallet/PaymentType.h"

namespace Engine {
class SceneObject;
}

namespace Tovak {

// Bursts of coins and gems that fly to their counter.
class IParticlesUIService : public IService
{
public:
    // The burst ends early when the linked object is hidden. Nothing for tokens.
    virtual void TryPlayParticles(PaymentType type, const Engine::SceneObject& startPos,
                                  Engine::SceneObject& linkedGameObject) = 0;
};

} // namespace Tovak
