/*
 * Runs the screen that pages through the hero displays. The first BeforeFeedbacks call sets up
 * displays and pages; each entry then refreshes the displays, turns to the equipped hero and
 * follows the wallet, whose changes can affect what is affordable. A display's position in
 * heroDisplays is also its page number.
 */
#include "engine/content/Fields.h"
#include "game/core/wallet/IResourcesService.h"
#include "game/ui/framework/navigator/ServiceScreen.h"
#include "game/ui/framework/pages/Page.h"
#include "game/ui/framework/pages/PagesController.h"
#include "game/ui/screens/heroes/HeroDisplayUIController.h"
#include "game/ui/screens/heroes/IHeroesScreenUIService.h"

namespace Tovak {

using namespace Engine;

namespace {

// The heroes to play, a page for each. It opens at the one that the player is.
class HeroesScreenUIController : public ServiceScreen<IHeroesScreenUIService>
{
public:
    void Describe(Fields& fields) override;
    void BeforeFeedbacks(bool isIn) override;

private:
    void Init();
    void RefreshDisplays();

    std::vector<Ref<HeroDisplayUIController>> heroDisplays;
    Ref<PagesController> pages;
    bool isInited = false;
};

const RegisterComponent<HeroesScreenUIController> registration("HeroesScreenUIController");

} // namespace

void HeroesScreenUIController::Describe(Fields& f)
{
    ServiceScreen::Describe(f);
    f("heroDisplays", heroDisplays)("pages", pages);
}

void HeroesScreenUIController::BeforeFeedbacks(bool isIn)
{
    if (!std::exchange(isInited, true))
        Init();
    auto& wallet = Service<IResourcesService>().OnResourceChanged();
    // Runs on the way in and out alike: leaving ends the subscription, and entering twice in a row
    // does not double it.
    wallet.RemoveAllOf(this);
    if (!isIn)
        return;
    wallet.Add(this, [this](PaymentType, int) { RefreshDisplays(); });
    RefreshDisplays();
    pages->Refresh();
    for (size_t i = 0; i < heroDisplays.size(); ++i)
        if (heroDisplays[i]->IsEquipped())
            pages->OnSwitchPage(static_cast<int>(i));
}

void HeroesScreenUIController::RefreshDisplays()
{
    for (const auto& display : heroDisplays)
        display->Refresh();
}

void HeroesScreenUIController::Init()
{
    for (const auto& display : heroDisplays)
        display->Init();
    // Init has to come first, as it destroys the displays without a hero. They must leave the list
    // before pages are added, so that both keep the same numbers: if the second of three has no
    // hero, the third gets page 1.
    std::erase_if(heroDisplays, [](const auto& display) { return !display; }); // those without a hero
    for (const auto& display : heroDisplays)
        pages->AddPage(*display->Find<Page>());
    pages->Init();
}

} // namespace Tovak
