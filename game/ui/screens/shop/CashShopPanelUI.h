#pragma once

#include "engine/scene/Component.h"
#include "engine/text/Localization.h"

#include <functional>
#include <string>
#include <vector>

namespace Engine {
class Image;
class Label;
class Sprite;
} // namespace Engine

namespace Tovak {

class ButtonWithFeedbacks;
class CashShopInfoPopupUI;
struct CashShopItemInfo;

// Base of the shop's panels: each shows one offer, asks before it is bought, and tells what it contains.
class CashShopPanelUI : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnEnabled() override;

    virtual void Refresh() {} // whether it is still on sale

protected:
    struct Content
    {
        std::string label;
        std::vector<CashShopItemInfo> items;
    };

    void Bind(CashShopInfoPopupUI& popup); // shows the offer that the panel has now
    void SetAvailable(bool available);

    virtual bool HasOffer() const = 0;
    virtual void Show() = 0; // texts and pictures
    virtual bool CanBuy() const = 0;
    // Buys what the player is asked about, even if the panel has another offer when he says yes.
    virtual std::function<void()> Purchase() const = 0;
    virtual Content GetContent() const = 0;
    virtual std::string GetGoods() const; // what the player is asked about

    Engine::Ref<Engine::Image> frameImage, iconImage;
    Engine::Ref<Engine::Label> priceText, listingLabelText; // the second may be none

private:
    void OnButtonHandler();
    void OnInfoButtonHandler();

    Engine::Ref<ButtonWithFeedbacks> infoButton, button;
    Engine::LocalizedText notEnoughGemsLocalizedString;
    Engine::Ref<CashShopInfoPopupUI> infoPopup;
};

} // namespace Tovak
