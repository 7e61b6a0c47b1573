/*
 * Declares a screen that is also the service through which the shop is reached, so one object
 * plays both parts. Daily, special, lucky chest, epic chest and skin offers come in through
 * methods that each take their own listing type, and the compiler refuses a listing of the wrong
 * kind. Choosing a tab takes the tab's button together with a scroll view. The buttons, views and
 * panels are held as Refs, and the state that outlasts a call is kept beside them in the private
 * fields.
 */
#pragma once

#include "game/ui/framework/navigator/UIScreenController.h"
#include "game/ui/screens/shop/ICashShopUIService.h"

#include <memory>
#include <vector>

namespace Engine {
// Declarations are enough here because these types appear just as references, Refs and shared
// pointers. A source file that calls their members has to include their headers itself.
class Material;
class Rect;
class ScrollView;
} // namespace Engine

namespace Tovak {

class ButtonWithFeedbacks;
class CashShopContainerListing;
class CashShopContainerPanelUI;
class CashShopDailyListing;
class CashShopDailyPanelUI;
class CashShopDollarListing;
class CashShopDollarPanelUI;
class CashShopEpicChestListing;
class CashShopEpicChestPanelUI;
class CashShopInfoPopupUI;
class CashShopLuckyChestListing;
class CashShopLuckyChestPanelUI;
class CashShopSkinListing;
class CashShopSkinPanelUI;
class CashShopSpecialListing;
class CashShopSpecialPanelUI;
class CashShopUIListing;

// The shop: offers that change, packs, boxes, outfits and a market, each behind a tab.
class CashShopUIController : public UIScreenController, public ICashShopUIService
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnStart() override;
    void BeforeFeedbacks(bool isIn) override;

    // The result is this very object, so a caller must not keep the reference longer than the
    // screen lives.
    IUIScreenController& GetController() override { return *this; }

private:
    void Init();
    void InitButtons();
    void Select(ButtonWithFeedbacks& tab, Engine::ScrollView& view);
    void Light(const ButtonWithFeedbacks& tab);
    void FollowScroll();
    void FocusOn(ButtonWithFeedbacks& tab, const Engine::Rect& place);
    void InitDailyUI(const std::shared_ptr<CashShopDailyListing>& dailyListing);
    void InitSpecialUI(const std::shared_ptr<CashShopSpecialListing>& specialListing);
    void InitLuckyChestUI(const std::shared_ptr<CashShopLuckyChestListing>& luckyChestListing);
    void InitEpicChestUI(const std::shared_ptr<CashShopEpicChestListing>& epicChestListing);
    // Takes a whole list where the other offers take one listing; an empty list is a valid
    // argument.
    void InitSkinsUI(const std::vector<std::shared_ptr<CashShopSkinListing>>& skinsListings);
    void InitResettingListings();
    void RefreshAll();
    void Subscribe();
    void Unsubscribe();

    // Five tabs stand against the four scroll views below, so tabs and views do not pair off one
    // to one.
    Engine::Ref<ButtonWithFeedbacks> dailyTabButton, dollarPacksTabButton, containerTabButton, skinsTabButton,
        tokenTabButton;
    Engine::Ref<Engine::ScrollView> dailyDollarGemScrollView, containersScrollView, skinsScrollView,
        tokensScrollView;
    float focusSpeed = 10; // screens in four seconds
    Engine::Ref<Engine::Rect> dailyTabLeftPoint, dollarTabCenterPoint;
    Engine::Ref<CashShopDailyPanelUI> dailyPanel;
    Engine::Ref<CashShopSpecialPanelUI> specialPanel;
    Engine::Ref<CashShopLuckyChestPanelUI> luckyChestPanel;
    Engine::Ref<CashShopEpicChestPanelUI> epicChestPanel;
    std::vector<Engine::Ref<CashShopDollarPanelUI>> dollarPanels;
    std::vector<Engine::Ref<CashShopContainerPanelUI>> containerPanels;
    std::vector<Engine::Ref<CashShopSkinPanelUI>> skinPanels;
    std::vector<Engine::Ref<CashShopUIListing>> simpleListings;
    Engine::Ref<CashShopInfoPopupUI> infoPopup;
    std::shared_ptr<Engine::Material> disabledMaterial; // of the tabs that are not selected
    Engine::Ref<ButtonWithFeedbacks> closeButton;

    std::vector<Engine::Ref<ButtonWithFeedbacks>> buttonsList;
    // False until set, so a newly made screen counts as not yet set up.
    bool isInited = false;
};

} // namespace Tovak
