/*
 * Shows the amount of one resource and follows its changes while enabled. The first value and
 * later ones take the same path through OnResourceChanged, which filters by type and writes the
 * label.
 */
#include "engine/content/Fields.h"
#include "engine/scene/Component.h"
#include "engine/ui/Label.h"
#include "game/core/ServiceProvider.h"
#include "game/core/wallet/IResourcesService.h"
#include "game/core/wallet/PaymentType.h"

namespace Tovak {

namespace {

// The counter of one currency.
class ResourceUIController : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void OnResourceChanged(PaymentType type, int amount);

    Engine::Ref<Engine::Label> resourceText;
    // Used when the content names no other type.
    PaymentType resourceType = PaymentType::GEMS;
};

const Engine::RegisterComponent<ResourceUIController> registration("ResourceUIController");

} // namespace

void ResourceUIController::Describe(Engine::Fields& fields)
{
    fields("resourceText", resourceText)("resourceType", resourceType);
}

void ResourceUIController::OnEnabled()
{
    auto* const wallet = ServiceProvider::FindService<IResourcesService>();
    if (wallet)
        wallet->OnResourceChanged().Add(this, &ResourceUIController::OnResourceChanged);
    // Passing its own type gets the first amount through the filter below. Without a wallet
    // service the counter shows 0.
    OnResourceChanged(resourceType, wallet ? wallet->GetResource(resourceType) : 0);
}

void ResourceUIController::OnDisabled()
{
    // Looked up again and checked, since the service may be absent by now.
    if (auto* const wallet = ServiceProvider::FindService<IResourcesService>())
        wallet->OnResourceChanged().Remove(this, &ResourceUIController::OnResourceChanged);
}

void ResourceUIController::OnResourceChanged(PaymentType type, int amount)
{
    // The wallet's event carries a type, so a counter set to GEMS ignores amounts of other types.
    if (type == resourceType)
        resourceText->SetText(std::to_string(amount));
}

} // namespace Tovak
