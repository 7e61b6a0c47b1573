#pragma once

#include "game/items/progress/IPlayerLevelService.h"
#include "game/online/ISaveable.h"
#include "tests/game/PartialGame.h"

namespace Tovak::Test {

struct Levels : IPlayerLevelService
{
    int level = 1, exp = 0;
    Engine::Event<int> changed;
    int GetCurrentLevel() const override { return level; }
    int GetLevelCount() const override { return 30; }
    int GetNextLevelRequiredExp() const override { return 100; }
    void AddExp(int added) override { exp += added; }
    void SetLevel(int newLevel, int) override { changed(level = newLevel); }
    void GetHubValues(int&, int&, int&) override {}
    std::vector<std::shared_ptr<Reward>> RewardsOf(int) const override { return {}; }
    int NextLevelToReward() const override { return 0; }
    void OnLevelRewardsTaken(int) override {}
    Engine::Event<int>& OnPlayerLevel() override { return changed; }
};

// The live-ops services with the game's own content, for a player who comes back with what he had.
struct LiveOpsGame : PartialGame
{
    explicit LiveOpsGame(std::map<SaveKey, std::string> saved = {}, DateTime now = {2026, 5, 1, 12})
    {
        clock->now = now;
        Provide<IPlayerLevelService>(levels);
        services = Engine::Instantiate("LiveOpsServices");
        world.Frame();
        for (ISaveable* record : services->FindAll<ISaveable>())
            try {
                record->OnLoad(saved[record->Key()]);
            } catch (const std::exception&) {
                refused.push_back(record->Key());
            }
        for (int frame = 0; frame < 3; ++frame)
            world.Frame();
    }

    template <class Service> Service& Find() const { return *services->Find<Service>(); }
    std::map<SaveKey, std::string> Save() const
    {
        std::map<SaveKey, std::string> saved;
        for (ISaveable* record : services->FindAll<ISaveable>())
            saved[record->Key()] = record->GetSaveData();
        return saved;
    }
    void Report(StatKey key, uint32_t count) { Get<IStatsService>().Report(key, count); }
    void PassHours(int hours) { clock->now = clock->now + std::chrono::hours(hours); }
    int Dollars() { return Get<IResourcesService>().Dollars(); }
    int Gems() { return Get<IResourcesService>().Gems(); }

    std::shared_ptr<Levels> levels = std::make_shared<Levels>();
    Engine::Ref<Engine::SceneObject> services;
    std::vector<SaveKey> refused; // whose records couldn't be read
};

// The same, to be closed and started again.
struct ReopenedGame
{
    void Restart(DateTime now)
    {
        const auto saved = game->Save();
        game.reset();
        game.emplace(saved, now);
    }
    void Restart() { Restart(game->clock->now); }

    std::optional<LiveOpsGame> game{std::in_place};
};

} // namespace Tovak::Test
