#pragma once

#include "engine/content/Asset.h"
#include "engine/text/Localization.h"
#include "engine/ui/ThemeColor.h"
#include "game/core/wallet/PaymentType.h"

namespace Engine {
class Sprite;
}

namespace Tovak {

class ItemData;

// How the shop shows a currency.
class CurrencyData : public Engine::Asset
{
public:
    Tovak::PaymentType PaymentType = Tovak::PaymentType::GEMS;
    std::shared_ptr<Engine::Sprite> CurrencySprite;
    Engine::ThemeColor CurrencyColor;
    Engine::LocalizedText NotEnoughCurrencyLocalizedString;
    Engine::LocalizedText BuyQuestion;      // {0} for {1}
    std::shared_ptr<ItemData> CurrencyItem; // stands for it among items

    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
