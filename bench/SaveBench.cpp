#include "engine/log/Log.h"
#include "tests/engine/TempFolder.h"
#include "tests/game/online/OnlineGame.h"

#include <benchmark/benchmark.h>

using namespace Tovak;
using namespace Tovak::Test;

namespace {

// A record of a player who owns much: a long list of numbers, hardly two alike.
struct LongRecord : SavedRecord
{
    struct Item
    {
        int guid = 0, level = 0, quantity = 0;
        bool isNew = false, isStarred = false;
        void Describe(Engine::Fields& fields)
        {
            fields("guid", guid)("level", level)("quantity", quantity)("isNew", isNew)("isStarred",
                                                                                       isStarred);
        }
    };
    struct Save
    {
        std::vector<Item> items;
        void Describe(Engine::Fields& fields) { fields("items", items); }
    } save;
    SaveKey key;

    LongRecord(SaveKey key, int count) : key(key)
    {
        auto& random = Engine::World::Get().GetRandom();
        for (int i = 0; i < count; ++i)
            save.items.push_back({i * 3 + random.Int(0, 3), random.Int(0, 12), random.Int(0, 200)});
        SetDirty();
    }
    void Touch() { SetDirty(); }
    Tovak::SaveCategory SaveCategory() const override { return Tovak::SaveCategory::GENERAL; }
    SaveKey Key() const override { return key; }
    std::string WriteSave() override { return Engine::JsonRecord::Write(save); }
    void OnLoad(const std::string&) override {}
};

// What a save of a full account costs the frame in which it is asked for: 5 ms at most.
void SaveFullAccount(benchmark::State& state)
{
    Engine::Log::SetPrinted(Engine::Log::Level::Error);
    const TempFolder folder;
    OnlineGame game(folder.Path());
    game.wallet.padding = game.level.padding = 0;
    std::vector<std::unique_ptr<LongRecord>> records;
    for (const Engine::EnumName& name : Engine::NamesOf<SaveKey>())
        if (const auto key = static_cast<SaveKey>(name.value);
            key != game.wallet.key && key != game.level.key) {
            records.push_back(std::make_unique<LongRecord>(key, key == SaveKey::INVENTORY ? 400 : 60));
            game.save->Register(*records.back());
        }
    game.SignIn();
    game.Load();
    for (auto _ : state) {
        records.front()->Touch();
        game.save->Save({});
        state.PauseTiming();
        game.Pass(0.02);
        if (records.front()->Status() != DirtyStatus::CLEAR)
            state.SkipWithError("the save failed");
        state.ResumeTiming();
    }
}
BENCHMARK(SaveFullAccount)->Unit(benchmark::kMillisecond);

} // namespace
