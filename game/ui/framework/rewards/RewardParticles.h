#pragma once

#include "game/core/ServiceProvider.h"
#include "game/ui/framework/rewards/IParticlesUIService.h"

namespace Tovak {

// A burst for dollars and gems, nothing for other rewards. Each kind of reward has a RewardType of its own.
template <class RewardType>
void PlayRewardParticles(RewardType type, const Engine::SceneObject& startPos,
                         Engine::SceneObject& linkedGameObject)
{
    if (type == RewardType::DOLLARS || type == RewardType::GEMS)
        Service<IParticlesUIService>().TryPlayParticles(type == RewardType::DOLLARS ? PaymentType::DOLLARS
                                                                                    : PaymentType::GEMS,
                                                        startPos, linkedGameObject);
}

} // namespace Tovak
