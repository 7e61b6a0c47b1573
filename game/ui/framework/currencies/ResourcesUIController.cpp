/*
 * Keeps three labels in step with the wallet and offers the objects of the gem and dollar labels
 * to other code through a service. Both ties last only while the component is enabled: OnEnabled
 * registers the service, subscribes and fills the labels, and OnDisabled undoes the first two. The
 * wallet may be missing, in which case the labels show 0.
 */
#include "game/ui/framework/currencies/ResourcesUIController.h"

#include "engine/content/Fields.h"
#include "engine/ui/Label.h"
#include "game/core/ServiceProvider.h"
#include "game/core/wallet/IResourcesService.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<ResourcesUIController> registration("ResourcesUIController");
}

void ResourcesUIController::Describe(Engine::Fields& fields)
{
    fields("gemsText", gemsText)("dollarsText", dollarsText)("tokensText", tokensText);
}

void ResourcesUIController::OnEnabled()
{
    // Takes the place of a screen that is still enabled, so the last one enabled answers.
    ServiceProvider::AddOrReplaceService<IResourcesUIService>(this);
    auto* const wallet = ServiceProvider::FindService<IResourcesService>();
    if (wallet) {
        wallet->OnGemsChanged().Add(this, &ResourcesUIController::OnGemsChanged);
        wallet->OnDollarsChanged().Add(this, &ResourcesUIController::OnDollarsChanged);
        wallet->OnTokensChanged().Add(this, &ResourcesUIController::OnTokensChanged);
    }
    // Fills the labels without waiting for a first change, through the same handlers that the
    // events use.
    OnGemsChanged(wallet ? wallet->Gems() : 0);
    OnDollarsChanged(wallet ? wallet->Dollars() : 0);
    OnTokensChanged(wallet ? wallet->Tokens() : 0);
}

void ResourcesUIController::OnDisabled()
{
    if (ServiceProvider::FindService<IResourcesUIService>() == this) // the next screen's may be there already
        ServiceProvider::RemoveService<IResourcesUIService>();
    if (auto* const wallet = ServiceProvider::FindService<IResourcesService>()) {
        wallet->OnGemsChanged().Remove(this, &ResourcesUIController::OnGemsChanged);
        wallet->OnDollarsChanged().Remove(this, &ResourcesUIController::OnDollarsChanged);
        wallet->OnTokensChanged().Remove(this, &ResourcesUIController::OnTokensChanged);
    }
}

Engine::SceneObject* ResourcesUIController::GetCurrencyUITransform(PaymentType type) const
{
    // The caller gets the label's own object, not a copy, and null for a type other than dollars
    // or gems.
    if (type == PaymentType::DOLLARS)
        return &dollarsText->Object();
    return type == PaymentType::GEMS ? &gemsText->Object() : nullptr;
}

void ResourcesUIController::OnGemsChanged(int gems)
{
    gemsText->SetText(std::to_string(gems));
}

void ResourcesUIController::OnDollarsChanged(int dollars)
{
    dollarsText->SetText(std::to_string(dollars));
}

void ResourcesUIController::OnTokensChanged(int tokens)
{
    tokensText->SetText(std::to_string(tokens));
}

} // namespace Tovak
