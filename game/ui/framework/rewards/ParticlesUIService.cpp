#include "game/ui/framework/rewards/ParticlesUIService.h"

#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "game/core/ServiceProvider.h"
#include "game/ui/framework/rewards/ParticleUIController.h"

namespace Tovak {

using namespace Engine;

namespace {
const RegisterComponent<ParticlesUIService> registration("ParticlesUIService");
}

void ParticlesUIService::Describe(Fields& fields)
{
    fields("dollarParticles", dollarParticles)("gemParticles", gemParticles);
    fields("dollarsDefaultTarget", dollarsDefaultTarget)("gemsDefaultTarget", gemsDefaultTarget);
    fields("parentTransform", parentTransform);
}

void ParticlesUIService::OnStart()
{
    ServiceProvider::AddOrReplaceService<IParticlesUIService>(this);
    AddPool(PaymentType::DOLLARS, dollarParticles, dollarsDefaultTarget);
    AddPool(PaymentType::GEMS, gemParticles, gemsDefaultTarget);
}

void ParticlesUIService::TryPlayParticles(PaymentType type, const SceneObject& startPos,
                                          SceneObject& linkedGameObject)
{
    const auto found = pools.find(type);
    if (found != pools.end())
        found->second->RequestObj(startPos.Position(), NoRotation).Play(linkedGameObject);
}

void ParticlesUIService::AddPool(PaymentType type, std::shared_ptr<Template> burst,
                                 Ref<SceneObject> defaultTarget)
{
    const auto create = [burst, defaultTarget, parent = parentTransform]() -> ParticleUIController& {
        auto& made = *burst->Instantiate(parent.Get()).Find<ParticleUIController>();
        made.Setup(defaultTarget.Get());
        return made;
    };
    pools[type] = std::make_unique<Pool<ParticleUIController>>(create, [](ParticleUIController&) {});
}

} // namespace Tovak
