// What the player's belongings add to the written commands. Items go by their names in content.

#include "engine/content/Content.h"
#include "engine/driver/Driver.h"
#include "engine/scene/SceneObject.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"
#include "game/items/data/ItemData.h"
#include "game/items/inventory/HeroEquippedSlot.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/inventory/InventorySlot.h"
#include "game/items/owned/Equipable.h"
#include "game/items/owned/Hero.h"
#include "game/items/owned/Skin.h"
#include "game/items/owned/Weapon.h"
#include "game/items/skills/Skill.h"

#include <set>

namespace Tovak {

namespace {

using Arguments = Engine::Driver::Arguments;

// Looked up again for every command, so nothing is kept between them. Dazu() and its Inventory
// must exist by the time a word is used.
Inventory& Belongings()
{
    return *Service<IMasterManagerService>().Dazu()->Find<Inventory>();
}

// Turns a missing item into an exception that names it, so callers can use the result without a
// check. The pointer from get() stays valid for the call, because the temporary that Get returns
// lives until the end of the statement.
std::shared_ptr<Item> Owned(const std::string& name)
{
    auto item = Belongings().GetItem(Engine::Content::Get<ItemData>(name).get());
    if (!item)
        throw std::runtime_error("the player has no " + name);
    return item;
}

// Gives, for example, "level 2, 3 copies, worn"; the last part is left out for an item that isn't
// equipped.
std::string Told(const Item& item)
{
    return "level " + std::to_string(item.Level) + ", " + std::to_string(item.Quantity()) + " copies" +
           (Belongings().IsItemEquiped(&item) ? ", worn" : "");
}

const Engine::DriverCheat own("own ITEM [NUMBER]", "gives the player copies of an item",
                              [](const Arguments& words) {
                                  // words[0] is the item, so a number makes the list two long;
                                  // without it one copy is given. Text that isn't a number makes
                                  // stoi throw.
                                  const int number = words.size() > 1 ? std::stoi(words[1]) : 1;
                                  // The result isn't looked at, since null is also what a currency
                                  // for the wallet returns. Hence the answer is "ok" either way.
                                  Belongings().AddItem(Engine::Content::Get<ItemData>(words.at(0)), number);
                                  return std::string("ok");
                              });

const Engine::DriverWord item("item ITEM", "what the player has of an item",
                              [](const Arguments& words) { return Told(*Owned(words.at(0))); });

const Engine::DriverWord owned("belongings", "everything that the player owns", [](const Arguments&) {
    // Sorted by text, so the answer doesn't depend on the order in which things were received.
    // Lines that are the same in full appear once.
    std::set<std::string> lines; // in an order of their own
    // Item is used without a check: the inventory erases entries as they are emptied.
    for (const auto& slot : Belongings().InventorySlots())
        lines.insert(slot->Item->ItemData->Name() + ": " + Told(*slot->Item));
    std::string text = "owns";
    for (const std::string& line : lines)
        text += " " + line + ";";
    return text;
});

const Engine::DriverCheat raise("raise ITEM", "buys an item's next level", [](const Arguments& words) {
    const auto raised = Owned(words.at(0));
    raised->LevelUp(true);
    // Told after the purchase, so the answer shows the level as it is now.
    return Told(*raised);
});

const Engine::DriverWord wear("wear ITEM [SLOT]", "puts an item on; weapons and skills into a slot",
                              [](const Arguments& words) {
                                  Inventory& belongings = Belongings();
                                  const auto worn = Owned(words.at(0));
                                  // -1 stands for no slot given. A weapon then takes the overload
                                  // without an index, while a skill gets the -1 passed on to
                                  // EquipSkill.
                                  const int slot = words.size() > 1 ? std::stoi(words[1]) : -1;
                                  const auto weapon = std::dynamic_pointer_cast<Weapon>(worn);
                                  if (weapon && slot == 0)
                                      throw std::runtime_error("his fists stay in slot 0");
                                  // The two overloads return different types, a pointer and
                                  // nothing. The cast to void gives both arms of the conditional
                                  // the same type, without which it wouldn't compile.
                                  if (weapon)
                                      slot == -1 ? void(belongings.EquipWeaponToSlot(weapon))
                                                 : belongings.EquipWeaponToSlot(weapon, slot);
                                  else if (const auto skill = std::dynamic_pointer_cast<Skill>(worn))
                                      belongings.EquipSkill(skill, slot);
                                  else if (const auto equipable = std::dynamic_pointer_cast<Equipable>(worn))
                                      belongings.EquipEquipable(equipable);
                                  else if (const auto skin = std::dynamic_pointer_cast<Skin>(worn))
                                      belongings.EquipSkin(skin);
                                  else if (std::dynamic_pointer_cast<Hero>(worn)) {
                                      // A hero goes straight into his slot, so OnAfterEquipHero
                                      // has to be called by hand; the player's inventory marks its
                                      // save there.
                                      belongings.HeroEquippedSlot()->EquipItem(worn);
                                      belongings.OnAfterEquipHero();
                                  }
                                  // Read after the change, so ", worn" tells whether it took. An
                                  // item that fits none of the kinds above is only described.
                                  return Told(*worn);
                              });

} // namespace

} // namespace Tovak
