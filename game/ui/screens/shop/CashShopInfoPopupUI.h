#pragma once

#include "engine/scene/Component.h"

#include <string>
#include <vector>

namespace Engine {
class Button;
class Label;
} // namespace Engine

namespace Tovak {

class ButtonWithFeedbacks;
class CashShopListingInfoUI;
struct CashShopItemInfo;

// Tells what a listing contains. The cross closes it, as does a tap beside it.
class CashShopInfoPopupUI : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;

    void Init(const std::string& label, const std::vector<CashShopItemInfo>& itemInfos);
    void Enable(bool state);

private:
    std::vector<Engine::Ref<CashShopListingInfoUI>> listingInfoUIs;
    Engine::Ref<Engine::Label> labelText;
    Engine::Ref<Engine::Button> backgroundButton;
    Engine::Ref<ButtonWithFeedbacks> closeButton;
};

} // namespace Tovak
