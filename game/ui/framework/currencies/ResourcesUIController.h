#pragma once

#include "engine/scene/Component.h"
#include "game/ui/framework/currencies/IResourcesUIService.h"

namespace Engine {
class Label;
}

namespace Tovak {

// The counters of all three currencies. Those shown last are where coins and gems fly to.
class ResourcesUIController : public Engine::Component, public IResourcesUIService
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;

    Engine::SceneObject* GetCurrencyUITransform(PaymentType type) const override;

private:
    void OnGemsChanged(int gems);
    void OnDollarsChanged(int dollars);
    void OnTokensChanged(int tokens);

    Engine::Ref<Engine::Label> gemsText, dollarsText, tokensText;
};

} // namespace Tovak
