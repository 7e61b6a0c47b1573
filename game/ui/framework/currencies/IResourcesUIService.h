#pragma once

#include "game/core/IService.h"
#include "game/core/wallet/PaymentType.h"

namespace Engine {
class SceneObject;
}

namespace Tovak {

// Where the currency counters are on the screen. Registered only while one is shown.
class IResourcesUIService : public IService
{
public:
    virtual Engine::SceneObject* GetCurrencyUITransform(PaymentType type) const = 0; // none for tokens
};

} // namespace Tovak
