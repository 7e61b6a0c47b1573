/*
 * Fills a popup with a title and a row for each thing in an offer, opens it, and closes it on a
 * tap on the background or the close button. The shop's panels share one popup, so each Init
 * replaces what the last one left.
 */
#include "game/ui/screens/shop/CashShopInfoPopupUI.h"

#include "engine/content/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/liveops/shop/CashShopItemInfo.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/screens/shop/CashShopListingInfoUI.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<CashShopInfoPopupUI> registration("CashShopInfoPopupUI");
}

void CashShopInfoPopupUI::Describe(Engine::Fields& f)
{
    f("listingInfoUIs", listingInfoUIs)("labelText", labelText)("backgroundButton", backgroundButton);
    f("closeButton", closeButton);
}

void CashShopInfoPopupUI::Init(const std::string& label, const std::vector<CashShopItemInfo>& itemInfos)
{
    labelText->SetText(label);
    // Init runs at each opening, so listeners would pile up without this.
    backgroundButton->Clicked.Clear();
    backgroundButton->Clicked.Add(this, [this] { Enable(false); });
    closeButton->ClearAllListeners();
    closeButton->AddListenerAfterFeedbacks(this, [this] { Enable(false); });
    Enable(true);
    // With four rows and two items, rows 0 and 1 are filled and the others hidden. A fifth item
    // would get no row.
    for (size_t i = 0; i < listingInfoUIs.size(); ++i) {
        const bool isUsed = i < itemInfos.size();
        listingInfoUIs[i]->Enable(isUsed);
        if (isUsed)
            listingInfoUIs[i]->Init(itemInfos[i]);
    }
}

void CashShopInfoPopupUI::Enable(bool state)
{
    Object().SetActive(state);
}

} // namespace Tovak
