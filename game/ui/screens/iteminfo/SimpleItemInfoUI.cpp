/*
 * Shows an item's picture, words and quantity, with both ways of opening going through InitSimple;
 * the slot and the callbacks that Init receives are ignored.
 */
#include "game/ui/screens/iteminfo/SimpleItemInfoUI.h"

#include "engine/content/Fields.h"
#include "engine/ui/Label.h"
#include "game/items/owned/Item.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<SimpleItemInfoUI> registration("SimpleItemInfoUI");
}

void SimpleItemInfoUI::Describe(Engine::Fields& f)
{
    ItemInfoUI::Describe(f);
    f("quantityText", quantityText);
}

void SimpleItemInfoUI::Init(WeaponSlotUI*, std::shared_ptr<Item> item, EquipAction, UnequipAction,
                            std::function<void()>, Inventory&, bool)
{
    InitSimple(item->ItemData);
    // InitSimple has just switched the quantity off, since data alone has none, so this must come
    // after that call.
    quantityText->Object().SetActive(true);
    quantityText->SetText("x" + std::to_string(item->Quantity()));
}

void SimpleItemInfoUI::InitSimple(std::shared_ptr<ItemData> itemData)
{
    ItemInfoUI::InitSimple(std::move(itemData));
    quantityText->Object().SetActive(false);
}

} // namespace Tovak
