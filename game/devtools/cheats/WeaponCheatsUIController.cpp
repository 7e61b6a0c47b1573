/*
 * Lists weapons with a picture for their subtype, and announces a weapon once it was given.
 * OnStart builds the rows from All(), and the confirm button runs GiveWeapon, which searches the
 * same list by name. The icons come from content.
 */
#include "engine/content/Fields.h"
#include "engine/ui/Sprite.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ServiceProvider.h"
#include "game/core/events/PlayerEvents.h"
#include "game/devtools/cheats/CheatWeaponItemUI.h"
#include "game/devtools/cheats/ItemCheatsUIController.h"
#include "game/items/IItemsService.h"
#include "game/items/data/WeaponData.h"
#include "game/items/data/WeaponDataDatabase.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"

using namespace Engine;

namespace Tovak {

namespace {

// All weapons.
class WeaponCheatsUIController : public ItemCheatsUIController
{
public:
    void Describe(Fields& f) override
    {
        // The base describes the confirm button and the quantity, which OnStart and GiveChosen
        // need.
        ItemCheatsUIController::Describe(f);
        f("meleeIcon", meleeIcon)("pistolIcon", pistolIcon)("rifleIcon", rifleIcon);
        f("shotgunIcon", shotgunIcon)("rocketIcon", rocketIcon);
    }
    void OnStart() override
    {
        for (const auto& weapon : All())
            AddRow<CheatWeaponItemUI>().Init(weapon->_name, selectedColor, Selection(),
                                             IconOf(weapon->SubType));
        okButton->AddListenerBeforeFeedbacks(this, &WeaponCheatsUIController::GiveWeapon);
    }

private:
    static const std::vector<std::shared_ptr<WeaponData>>& All()
    {
        return Service<IItemsService>().WeaponsDB().weapons;
    }
    void GiveWeapon()
    {
        // GiveChosen has already given the weapon when the event goes out, so the order is give,
        // then announce. It returns null if no name is selected, and then there is no event.
        if (const auto weapon = GiveChosen(All()))
            Service<IEventAggregator>().Invoke(this, OnInventoryItemAddedEventArgs{weapon->guid});
    }
    std::shared_ptr<Sprite> IconOf(WeaponSubType type) const
    {
        switch (type) {
        case WeaponSubType::MELEE:
            return meleeIcon;
        case WeaponSubType::PISTOL:
            return pistolIcon;
        case WeaponSubType::RIFLE:
            return rifleIcon;
        case WeaponSubType::SHOTGUN:
            return shotgunIcon;
        case WeaponSubType::ROCKET:
            return rocketIcon;
        // A subtype without a case has no icon; the row's Init takes the null and keeps the
        // picture of its template.
        default:
            return nullptr;
        }
    }

    std::shared_ptr<Sprite> meleeIcon, pistolIcon, rifleIcon, shotgunIcon, rocketIcon;
};

const RegisterComponent<WeaponCheatsUIController> registration("WeaponCheatsUIController");

} // namespace

} // namespace Tovak
