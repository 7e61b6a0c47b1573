#include "game/ui/framework/rewards/ParticleUIController.h"

#include "engine/content/Fields.h"
#include "engine/ui/UiParticles.h"
#include "game/core/ServiceProvider.h"
#include "game/ui/framework/currencies/IResourcesUIService.h"

namespace Tovak {

using namespace Engine;

namespace {
const RegisterComponent<ParticleUIController> registration("ParticleUIController");
}

void ParticleUIController::Describe(Fields& fields)
{
    fields("CurrencyType", CurrencyType)("particles", particles);
}

void ParticleUIController::OnUpdate()
{
    if (particles->IsStopped() || !linkedGameObject || !linkedGameObject->IsActive())
        Release(*this);
}

void ParticleUIController::OnRelease()
{
    Object().SetActive(false);
    particles->Stop();
    particles->Clear();
}

void ParticleUIController::OnRequested()
{
    Object().SetActive(true);
    particles->Clear();
}

void ParticleUIController::Play(SceneObject& linkedGameObject)
{
    const auto* const counters = ServiceProvider::FindService<IResourcesUIService>();
    particles->SetAttractor(counters ? counters->GetCurrencyUITransform(CurrencyType) : defaultTarget.Get());
    this->linkedGameObject = linkedGameObject;
    particles->Clear();
    particles->Play();
}

} // namespace Tovak
