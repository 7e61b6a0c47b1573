#pragma once

#include "engine/scene/Component.h"
#include "game/core/pools/Pool.h"
#include "game/ui/framework/rewards/IParticlesUIService.h"

#include <map>
#include <memory>

namespace Engine {
class Template;
}

namespace Tovak {

class ParticleUIController;

class ParticlesUIService : public Engine::Component, public IParticlesUIService
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnStart() override;

    void TryPlayParticles(PaymentType type, const Engine::SceneObject& startPos,
                          Engine::SceneObject& linkedGameObject) override;

private:
    void AddPool(PaymentType type, std::shared_ptr<Engine::Template> burst,
                 Engine::Ref<Engine::SceneObject> defaultTarget);

    std::shared_ptr<Engine::Template> dollarParticles, gemParticles;
    Engine::Ref<Engine::SceneObject> dollarsDefaultTarget, gemsDefaultTarget;
    Engine::Ref<Engine::SceneObject> parentTransform; // of new bursts
    std::map<PaymentType, std::unique_ptr<Pool<ParticleUIController>>> pools;
};

} // namespace Tovak
