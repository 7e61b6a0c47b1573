#include "game/ui/framework/rewards/ParticleUIController.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/ui/UiParticles.h"
#include "game/core/ServiceProvider.h"
#include "game/ui/framework/Utils.h"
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

void ParticleUIController::OnCreated()
{
    particles->Arrived.Add(this, &ParticleUIController::OnArrived);
}

// The counter jumps a little for each coin.
void ParticleUIController::OnArrived()
{
    const SceneObject* counter = target ? target->Parent() : nullptr;
    if (auto* bounce = counter ? counter->Find<FeedbackSequence>() : nullptr)
        Utils::PlayInRealTime(bounce);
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
    target = counters ? counters->GetCurrencyUITransform(CurrencyType) : defaultTarget.Get();
    particles->SetAttractor(target.Get());
    this->linkedGameObject = linkedGameObject;
    particles->Clear();
    particles->Play();
}

} // namespace Tovak
