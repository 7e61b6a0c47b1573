/*
 * While enabled, the label follows one currency of the wallet. OnEnabled subscribes and then
 * writes the current amount itself, or 0 if there is no wallet service; OnDisabled takes the
 * subscription back, so the two must stay paired.
 */
#include "game/ui/framework/currencies/ResourceUIController.h"

#include "engine/content/Fields.h"
#include "engine/ui/Label.h"
#include "game/core/ServiceProvider.h"
#include "game/core/wallet/IResourcesService.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<ResourceUIController> registration("ResourceUIController");
}

void ResourceUIController::Describe(Engine::Fields& fields)
{
    fields("resourceText", resourceText)("resourceType", resourceType);
}

void ResourceUIController::OnEnabled()
{
    auto* const wallet = ServiceProvider::FindService<IResourcesService>();
    if (wallet)
        wallet->OnResourceChanged().Add(this, &ResourceUIController::OnResourceChanged);
    OnResourceChanged(resourceType, wallet ? wallet->GetResource(resourceType) : 0);
}

void ResourceUIController::OnDisabled()
{
    if (auto* const wallet = ServiceProvider::FindService<IResourcesService>())
        wallet->OnResourceChanged().Remove(this, &ResourceUIController::OnResourceChanged);
}

void ResourceUIController::OnResourceChanged(PaymentType type, int amount)
{
    // The event names the currency that changed; the amount of another one must not land in this
    // label.
    if (type == resourceType)
        resourceText->SetText(std::to_string(amount));
}

} // namespace Tovak
