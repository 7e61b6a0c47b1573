/*
 * Runs the shop screen: it hands the service's offers to the panels, switches tabs and keeps the
 * panels current while the screen is open. The first call wires the buttons and binds the listings
 * that stay. Each opening then fetches the changing offers, picks the skins, subscribes to the
 * service and shows the first tab; leaving closes the popup and unsubscribes. A new offer rebinds
 * its own panel, while a purchase refreshes them all.
 */
#include "game/ui/screens/shop/CashShopUIController.h"

#include "engine/content/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Rect.h"
#include "engine/ui/ScrollView.h"
#include "engine/visual/Material.h"
#include "game/core/ServiceProvider.h"
#include "game/items/data/SkinData.h"
#include "game/liveops/ICashShopService.h"
#include "game/liveops/shop/HeroVariant.h"
#include "game/liveops/shop/listings/CashShopContainerListing.h"
#include "game/liveops/shop/listings/CashShopDollarListing.h"
#include "game/liveops/shop/listings/CashShopSkinListing.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/navigator/ScreensActivityTracker.h"
#include "game/ui/screens/hub/IHubUIService.h"
#include "game/ui/screens/shop/CashShopContainerPanelUI.h"
#include "game/ui/screens/shop/CashShopDailyPanelUI.h"
#include "game/ui/screens/shop/CashShopDollarPanelUI.h"
#include "game/ui/screens/shop/CashShopEpicChestPanelUI.h"
#include "game/ui/screens/shop/CashShopInfoPopupUI.h"
#include "game/ui/screens/shop/CashShopLuckyChestPanelUI.h"
#include "game/ui/screens/shop/CashShopSkinPanelUI.h"
#include "game/ui/screens/shop/CashShopSpecialPanelUI.h"
#include "game/ui/screens/shop/CashShopUIListing.h"

namespace Tovak {

namespace {

using Shop = CashShopUIController;

const Engine::RegisterComponent<Shop> registration("CashShopUIController");

constexpr float SpeedUnit = 400; // canvas units per second

ICashShopService& Offers()
{
    return Service<ICashShopService>();
}

// Pairs panels and listings by index and stops at the shorter list. With six panels and four
// listings, panels 4 and 5 are left as they were, so a caller who wants them hidden must do it
// himself.
template <class Panels, class Listings>
void InitEach(const Panels& panels, const Listings& listings, CashShopInfoPopupUI& popup)
{
    for (size_t i = 0; i < panels.size() && i < listings.size(); ++i)
        panels[i]->Init(listings[i], popup);
}

} // namespace

void Shop::Describe(Engine::Fields& f)
{
    UIScreenController::Describe(f);
    f("dailyTabButton", dailyTabButton)("dollarPacksTabButton", dollarPacksTabButton);
    f("containerTabButton", containerTabButton)("skinsTabButton", skinsTabButton);
    f("tokenTabButton", tokenTabButton)("dailyDollarGemScrollView", dailyDollarGemScrollView);
    f("containersScrollView", containersScrollView)("skinsScrollView", skinsScrollView);
    f("tokensScrollView", tokensScrollView)("focusSpeed", focusSpeed);
    f("dailyTabLeftPoint", dailyTabLeftPoint)("dollarTabCenterPoint", dollarTabCenterPoint);
    f("dailyPanel", dailyPanel)("specialPanel", specialPanel)("luckyChestPanel", luckyChestPanel);
    f("epicChestPanel", epicChestPanel)("dollarPanels", dollarPanels)("containerPanels", containerPanels);
    f("skinPanels", skinPanels)("simpleListings", simpleListings)("infoPopup", infoPopup);
    f("disabledMaterial", disabledMaterial)("closeButton", closeButton);
}

void Shop::OnStart()
{
    ServiceProvider::AddOrReplaceService<ICashShopUIService>(this);
}

void Shop::BeforeFeedbacks(bool isIn)
{
    // The exchange returns the old flag, so Init runs on the first call only. A second run would
    // add the tab and close listeners again, since nothing clears them.
    if (!std::exchange(isInited, true))
        Init();
    if (!isIn) {
        infoPopup->Enable(false);
        return Unsubscribe();
    }
    // No handler listens while the screen is closed, so offers that changed in the meantime are
    // fetched here.
    InitResettingListings();
    RefreshAll();
    InitSkinsUI(Offers().GetSkinListings()); // another hero may be equipped
    Subscribe();
    Select(*dailyTabButton, *dailyDollarGemScrollView);
    dailyTabButton->Object().SetLocalScale(Engine::Vec3(1));
    dailyDollarGemScrollView->SetHorizontalPosition(0);
}

void Shop::Init()
{
    // The hub is looked up at the tap, not when the listener is added.
    closeButton->AddListenerBeforeFeedbacks(this, [] {
        ScreensActivityTracker::Instance()->MoveBackTillScreen(
            {.transitionType = TransitionType::MOVE_BACKWARD_TILL_LATEST,
             .targetScreen = Service<IHubUIService>().GetController()});
    });
    InitButtons();
    // These listings are bound once; later openings only refresh their panels.
    InitEach(dollarPanels, Offers().GetDollarListings(), *infoPopup);
    InitEach(containerPanels, Offers().GetContainerListings(), *infoPopup);
    for (const auto& row : simpleListings)
        row->Init(*infoPopup);
}

// Each Add here needs its Remove in Unsubscribe, or a handler would stay on after the screen is
// left and be added again at the next opening.
void Shop::Subscribe()
{
    Offers().OnListingBought().Add(this, &Shop::RefreshAll);
    Offers().OnDailyListingsUpdated().Add(this, &Shop::InitDailyUI);
    Offers().OnEpicChestListingUpdated().Add(this, &Shop::InitEpicChestUI);
    Offers().OnLuckyChestListingUpdated().Add(this, &Shop::InitLuckyChestUI);
    Offers().OnSpecialListingUpdated().Add(this, &Shop::InitSpecialUI);
}

void Shop::Unsubscribe()
{
    Offers().OnListingBought().Remove(this, &Shop::RefreshAll);
    Offers().OnDailyListingsUpdated().Remove(this, &Shop::InitDailyUI);
    Offers().OnEpicChestListingUpdated().Remove(this, &Shop::InitEpicChestUI);
    Offers().OnLuckyChestListingUpdated().Remove(this, &Shop::InitLuckyChestUI);
    Offers().OnSpecialListingUpdated().Remove(this, &Shop::InitSpecialUI);
}

// Tabs

void Shop::InitButtons()
{
    // Light walks this list, so it must be filled before the first Select.
    buttonsList = {dailyTabButton, dollarPacksTabButton, containerTabButton, skinsTabButton, tokenTabButton};
    dailyTabButton->AddListenerBeforeFeedbacks(this,
                                               [this] { FocusOn(*dailyTabButton, *dailyTabLeftPoint); });
    dollarPacksTabButton->AddListenerBeforeFeedbacks(
        this, [this] { FocusOn(*dollarPacksTabButton, *dollarTabCenterPoint); });
    dailyDollarGemScrollView->Scrolled.Add(this, [this](Engine::Vec2) { FollowScroll(); });
    const std::pair<Engine::Ref<ButtonWithFeedbacks>, Engine::Ref<Engine::ScrollView>> views[] = {
        {containerTabButton, containersScrollView},
        {skinsTabButton, skinsScrollView},
        {tokenTabButton, tokensScrollView}};
    // Tab and view are copied into the listener, because the array they come from is gone by the
    // time of a tap.
    for (const auto& [tab, view] : views)
        tab->AddListenerBeforeFeedbacks(this, [this, tabButton = tab, shown = view] {
            Select(*tabButton, *shown);
            shown->SetHorizontalPosition(0);
        });
}

void Shop::FocusOn(ButtonWithFeedbacks& tab, const Engine::Rect& place)
{
    // Comes before the glide, so that the shared view is active and the tab is lit at once.
    Select(tab, *dailyDollarGemScrollView);
    // A focusSpeed of 2 gives 800 canvas units per second.
    dailyDollarGemScrollView->Focus(place, focusSpeed * SpeedUnit);
}

// Two tabs share the first view: the lit one is that of the offer in its middle.
void Shop::FollowScroll()
{
    // FocusOn has already lit the right tab; following the glide would change it on the way there.
    if (dailyDollarGemScrollView->IsGliding())
        return;
    const float middle = dailyDollarGemScrollView->Viewport().ScreenArea().Center().x;
    // With the middle at 500, a first dollar panel whose left edge is at 450 lights the dollar
    // tab, and one at 600 leaves the daily tab lit. There must be at least one dollar panel.
    const bool isAtPacks = dollarPanels.front()->Find<Engine::Rect>()->ScreenArea().min.x <= middle;
    Light(isAtPacks ? *dollarPacksTabButton : *dailyTabButton);
}

void Shop::Light(const ButtonWithFeedbacks& tab)
{
    // Tabs are compared by address, so the one passed in must be in buttonsList; otherwise each of
    // them gets the disabled material.
    for (const auto& button : buttonsList)
        button->Find<Engine::Image>()->SetMaterial(button.Get() == &tab ? nullptr : disabledMaterial);
}

void Shop::Select(ButtonWithFeedbacks& tab, Engine::ScrollView& view)
{
    Light(tab);
    // Goes through the four views each time, so the one shown before need not be remembered.
    for (const auto& other :
         {dailyDollarGemScrollView, containersScrollView, skinsScrollView, tokensScrollView})
        other->Object().SetActive(other.Get() == &view);
}

// Offers

void Shop::InitResettingListings()
{
    InitDailyUI(Offers().GetDailyListings());
    InitSpecialUI(Offers().GetSpecialListing());
    InitLuckyChestUI(Offers().GetLuckyChestListing());
    InitEpicChestUI(Offers().GetEpicChestListings());
}

// Serves both the opening of the screen and the service's update event. A null deal is allowed:
// the panel then hides itself.
void Shop::InitDailyUI(const std::shared_ptr<CashShopDailyListing>& dailyListing)
{
    dailyPanel->Init(dailyListing, *infoPopup);
}

void Shop::InitSpecialUI(const std::shared_ptr<CashShopSpecialListing>& specialListing)
{
    specialPanel->Init(specialListing, *infoPopup);
}

void Shop::InitLuckyChestUI(const std::shared_ptr<CashShopLuckyChestListing>& luckyChestListing)
{
    luckyChestPanel->Init(luckyChestListing, *infoPopup);
}

void Shop::InitEpicChestUI(const std::shared_ptr<CashShopEpicChestListing>& epicChestListing)
{
    epicChestPanel->Init(epicChestListing, *infoPopup);
}

void Shop::InitSkinsUI(const std::vector<std::shared_ptr<CashShopSkinListing>>& skinsListings)
{
    // A copy, since the filter and the sort below change the list.
    auto fitting = skinsListings;
    // A guid of 0 skips the filter, and skins for any hero stay in.
    if (const uint16_t hero = EquippedHeroGuid())
        std::erase_if(fitting,
                      [hero](const auto& listing) { return !listing->SkinData->IsHeroCompatible(hero); });
    // Stable, so skins that the comparer ranks equal keep the order in which they were handed in.
    std::stable_sort(fitting.begin(), fitting.end(), SkinListingComparer());
    // With eight panels and five fitting skins, panels 0 to 4 are shown and 5 to 7 hidden.
    // InitEach would not touch those three, and they may still show skins of the hero equipped
    // before.
    for (size_t i = 0; i < skinPanels.size(); ++i)
        skinPanels[i]->Object().SetActive(i < fitting.size());
    InitEach(skinPanels, fitting, *infoPopup);
}

// Runs after a purchase as well as on opening, because buying in one place can matter in another:
// an outfit bought as a skin can make the daily deal for it unavailable.
void Shop::RefreshAll()
{
    const auto refresh = [](const auto& panels) {
        for (const auto& panel : panels)
            panel->Refresh();
    };
    refresh(dollarPanels);
    refresh(containerPanels);
    refresh(skinPanels);
    refresh(simpleListings);
    dailyPanel->Refresh();
    luckyChestPanel->Refresh();
    specialPanel->Refresh();
    epicChestPanel->Refresh();
}

} // namespace Tovak
