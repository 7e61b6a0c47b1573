#include "engine/log/Log.h"
#include "game/items/data/EquipableData.h"
#include "game/items/data/EquipableDataDatabase.h"
#include "game/items/data/WeaponData.h"
#include "game/items/data/WeaponDataDatabase.h"
#include "game/items/inventory/EquipedWeaponSlot.h"
#include "game/items/owned/Equipable.h"
#include "game/items/owned/Weapon.h"
#include "tests/game/items/ArmedHero.h"

#include <benchmark/benchmark.h>

using namespace Tovak;
using namespace Tovak::Test;

namespace {

// As many different items as this, copied from one.
template <class Data> void Multiply(std::vector<std::shared_ptr<Data>>& items, size_t original, int count)
{
    for (int i = 0; i < count; ++i) {
        auto copy = std::make_shared<Data>(*items[original]);
        copy->guid = static_cast<uint16_t>(copy->guid * 1000 + i);
        items.push_back(std::move(copy));
    }
}

// What a player with 500 kinds of items waits for when the game starts: 5 ms at most.
void RestoreInventory(benchmark::State& state)
{
    Engine::Log::SetPrinted(Engine::Log::Level::Error);
    ArmedHero game;
    auto& weapons = *game.Find<WeaponDataDatabase>("Weapons");
    auto& equipables = *game.Find<EquipableDataDatabase>("Equipables");
    Multiply(weapons.weapons, 1, 250);
    Multiply(equipables.equipables, 0, 250);
    weapons.OnEnabled();
    equipables.OnEnabled();
    PlayerInventory& inventory = game.Inventory();
    for (size_t i = 0; i < 250; ++i) {
        inventory.AddItem(weapons.weapons[weapons.weapons.size() - 1 - i], 5);
        inventory.AddItem(equipables.equipables[equipables.equipables.size() - 1 - i], 5);
    }
    for (int i = 1; i < 4; ++i)
        inventory.EquipWeaponToSlot(
            std::static_pointer_cast<Tovak::Weapon>(inventory.InventorySlots()[size_t(i) * 2 - 1]->Item), i);
    inventory.EquipEquipable(std::static_pointer_cast<Equipable>(inventory.InventorySlots().back()->Item));
    const std::string saved = inventory.GetSaveData();
    for (auto _ : state) {
        state.PauseTiming();
        inventory.Init(true);
        state.ResumeTiming();
        inventory.OnLoad(saved);
    }
    if (inventory.InventorySlots().size() != 501 || !inventory.EquipedWeaponSlots()[3]->weapon ||
        game.Bonuses().GetBonus(BonusType::MELEE) == 0)
        state.SkipWithError("not everything came back");
}
BENCHMARK(RestoreInventory)->Unit(benchmark::kMillisecond);

} // namespace
