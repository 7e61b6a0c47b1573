/*
 * Declares a component that subscribes to the wallet while enabled and writes the amount of its
 * configured currency, gems unless set otherwise, into a label.
 */
#pragma once

#include "engine/scene/Component.h"
#include "game/core/wallet/PaymentType.h"

namespace Engine {
class Label;
}

namespace Tovak {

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
    PaymentType resourceType = PaymentType::GEMS;
};

} // namespace Tovak
