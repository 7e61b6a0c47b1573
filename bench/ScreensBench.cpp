#include "backend/Client.h"
#include "backend/Operator.h"
#include "bench/OwnFrames.h"
#include "engine/log/Log.h"
#include "game/items/IItemsService.h"
#include "game/items/data/EquipableData.h"
#include "game/items/data/EquipableDataDatabase.h"
#include "game/items/data/WeaponData.h"
#include "game/items/data/WeaponDataDatabase.h"
#include "game/items/inventory/PlayerInventory.h"
#include "tests/engine/TempFolder.h"
#include "tests/game/core/WholeGame.h"

#include <benchmark/benchmark.h>

using namespace Tovak;

// What our own code needs while a player who has 500 different things opens a screen for the first
// time, opens it again, and scrolls: the longest frame of each, in milliseconds. A frame in which
// something opens may take 16 ms, one of scrolling 4.
namespace {

constexpr size_t Things = 500;

struct RichPlayer : TempFolder, Test::WholeGame
{
    RichPlayer() : WholeGame(Answered(Path()))
    {
        RunUntilIn(GameStateType::HUB);
        const auto& items = Tovak::Service<IItemsService>();
        Fill(items.WeaponsDB(), items.WeaponsDB().weapons, Things / 2);
        Fill(items.EquipablesDB(), items.EquipablesDB().equipables, Things);
        Reach("HubScreen/Screen/TheOne");
        Pass(3);
    }
    static const std::string& Answered(const std::string& folder)
    {
        Engine::Log::SetPrinted(Engine::Log::Level::Error);
        Answer(folder);
        FillLadder(folder + "/backend.db");
        return folder;
    }
    static void FillLadder(const std::string& file)
    {
        const auto client = Backend::Client::Embedded(file);
        for (int i = 0; i < 100; ++i) {
            client->Send(Backend::SignInWithDeviceRequest{"phone " + std::to_string(i), true},
                         [](const auto&, const auto&) {});
            client->Wait();
            client->Poll();
            client->Send(Backend::SetDisplayNameRequest{"Player" + std::to_string(i)},
                         [](const auto&, const auto&) {});
        }
        client->Wait();
        Backend::Operator backend(file);
        for (const auto& player : backend.ListPlayers())
            backend.AddPoints(player.playerId, "MP_RANK_1V1", 100);
    }

    // Copies under new numbers, until the player has so many things.
    template <class Database, class Data>
    void Fill(Database& database, std::vector<std::shared_ptr<Data>>& all, size_t things)
    {
        auto& belongings = *Manager().Dazu()->template Find<PlayerInventory>();
        const size_t authored = all.size();
        while (belongings.InventorySlots().size() < things) {
            auto copy = std::make_shared<Data>(*all[all.size() % authored]);
            copy->guid = static_cast<uint16_t>(20000 + belongings.InventorySlots().size());
            all.push_back(copy);
            belongings.AddItem(copy, 5);
        }
        database.OnEnabled();
    }

    void Reach(const std::string& widget)
    {
        if (!RunUntil([&] { return finger.IsVisible(widget) && finger.IsInteractable(widget); }, 600))
            throw std::runtime_error(widget + " doesn't appear");
    }
    void WalkTo(const std::vector<std::string>& buttons)
    {
        for (const std::string& button : buttons) {
            Reach(button);
            finger.Tap(button);
            Pass(1);
        }
    }
    // The longest of the frames that a gesture takes and of the half second after it.
    template <class Gesture> double Longest(Gesture gesture)
    {
        for (int i = 0; i < 10; ++i)
            frames.Play(); // what was to be seen before has been drawn
        frames.Forget();
        gesture();
        for (int i = 0; i < 30; ++i)
            frames.Play();
        return frames.Longest();
    }

    OwnFrames frames{world};
    Engine::UiDriver measured{world, [this] { frames.Play(); }};
};

struct Opening
{
    std::vector<std::string> way; // to the button that opens it
    std::string button;
    std::vector<std::string> back; // home again
    std::string list{};            // that scrolls, or none
};

const std::string Menu = "HubScreen/Screen/TheOne";

void Measure(benchmark::State& state, const Opening& opening)
{
    for (auto _ : state) {
        RichPlayer player;
        double first = 0, again = 0, scroll = 0;
        for (int time = 0; time < 4; ++time) {
            player.WalkTo(opening.way);
            player.Reach(opening.button);
            const double longest = player.Longest([&] { player.measured.Tap(opening.button); });
            (time == 0 ? first : again) = std::max(time == 0 ? first : again, longest);
            player.Reach(opening.back.front());
            if (!opening.list.empty())
                for (const float way : {1.0f, -1.0f})
                    scroll = std::max(scroll, player.Longest([&] {
                        player.measured.Press(opening.list);
                        player.measured.MoveBy({-300 * way, 300 * way}, 10);
                        player.measured.Release();
                    }));
            player.WalkTo(opening.back);
        }
        state.SetIterationTime(first);
        state.counters["again"] = again * 1000;
        state.counters["scroll"] = scroll * 1000;
    }
}

#define SCREEN(Name, ...)                                                                                    \
    BENCHMARK_CAPTURE(Measure, Name, Opening{__VA_ARGS__})                                                   \
        ->Iterations(1)                                                                                      \
        ->UseManualTime()                                                                                    \
        ->Unit(benchmark::kMillisecond)

SCREEN(Inventory, {Menu}, "Buttons/Inventory", {"InventoryScreen/Panel/Window/Close"}, "Owned/Grid");
SCREEN(Conversion, {Menu, "Buttons/Inventory"}, "Owned/Switch", {"InventoryScreen/Panel/Window/Close"},
       "Owned/Grid");
SCREEN(ItemInfo, {Menu, "Buttons/Inventory"}, "Content/Slot2",
       {"WeaponInfo/Panel/Window/Close", "InventoryScreen/Panel/Window/Close"});
SCREEN(Shop, {}, "Left/Shop", {"ShopScreen/Panel/Window/Close"}, "Window/Deals");
SCREEN(Album, {Menu}, "Buttons/Collection", {"AlbumScreen/Panel/Window/Close"}, "Window/List");
SCREEN(Upgrades, {Menu}, "Buttons/Upgrades", {"UpgradesScreen/Panel/Window/Close"}, "Window/Tracks");
SCREEN(Pass, {}, "Left/Pass", {"PassScreen/Panel/Window/Close"}, "Window/Chain");
SCREEN(Missions, {}, "Left/Missions", {"MissionsScreen/Panel/Window/Close"});
SCREEN(Login, {}, "Left/Login", {"LoginScreen/Panel/Window/Close"});
SCREEN(Wheel, {Menu}, "Buttons/Wheel", {"WheelScreen/Panel/Window/Close"});
SCREEN(Patrol, {Menu}, "Buttons/Patrol", {"PatrolScreen/Panel/Window/Close"});
SCREEN(Map, {}, "Play/Story", {"MapScreen/Panel/Close"}, "Panel/Map");
SCREEN(Battle, {}, "Play/Battle", {"BattleScreen/Panel/Window/Close"});
SCREEN(Ranking, {}, "Play/Ranking", {"RankingScreen/Panel/Window/Close"}, "Window/List");
SCREEN(Player, {}, "Player/Picture", {"PlayerScreen/Panel/Window/Close"});
SCREEN(Heroes, {Menu}, "Buttons/Heroes", {"HeroesScreen/Panel/Window/Close"});
SCREEN(Options, {}, "Screen/Settings", {"SettingsScreen/Panel/Window/Close"});

} // namespace
