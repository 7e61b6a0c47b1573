#pragma once

#include "game/core/wallet/PaymentType.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/progress/PlayerLevelService.h"
#include "game/items/progress/UpgradesService.h"
#include "game/liveops/pass/TumbraPassService.h"
#include "tests/game/liveops/LiveOpsGame.h"

#include <set>

namespace Tovak {
struct DropRatePair;
class LevelData;
class MapInfo;
}

namespace Tovak::Test {

// When somebody plays, and for how long.
struct Habits
{
    std::vector<int> hours; // of the day
    double minutes = 0;     // each time; a tenth of it goes by in the park
};

// Something that the player would like to have, and can have for money alone.
struct Want
{
    std::string name;
    PaymentType currency = PaymentType::DOLLARS;
    int price = 0;
    std::function<void()> buy;
};

// Somebody's first weeks: he takes what every service gives and buys what makes him stronger or prettier.
// Fights are not fought but counted, with the figures of tests/play/balance.
struct PlayerLife : LiveOpsGame
{
    explicit PlayerLife(Habits habits);

    void PlayADay();
    std::vector<Want> Wants() const;

    struct Day
    {
        std::map<PaymentType, int> earned, spent;
        size_t bought = 0;
    };
    Day today;
    std::map<std::string, std::map<PaymentType, int>> sources; // what each has brought so far
    int highestLevel = 0;                                      // of the campaign, over all difficulties

private:
    struct Belongings : Inventory // without a body
    {
        void OnStart() override {}
        void OnDestroyed() override {}
    };
    struct Maps : FakeMapsManagerService
    {
        std::shared_ptr<RewardsConfig> rewards;
        std::shared_ptr<RewardsConfig> GetCurrentDifficultyRewardConfig() const override { return rewards; }
    };

    void ComeHome();
    void OpenBoxes();
    void TakeWhatWaits();
    void Spend();
    double Fight(); // the minutes that it took
    static std::vector<StatKey> KindsOf(const MapInfo& place);
    const DropRatePair& PeriodOfDrop(const std::vector<DropRatePair>& drops);
    StatKey AnyOf(const std::vector<StatKey>& keys)
    {
        return keys[static_cast<size_t>(world.GetRandom().Int(0, static_cast<int>(keys.size())))];
    }
    double Strength() const;
    double StrengthFor(int level) const;
    int LevelCount() const;
    void Follow(PaymentType currency, int balance);
    void WantItems(std::vector<Want>& wants) const;
    void WantOffers(std::vector<Want>& wants) const;
    float Chance() { return world.GetRandom().Unit(); }

    const Habits habits;
    std::vector<std::shared_ptr<LevelData>> campaign;
    std::shared_ptr<Maps> places = std::make_shared<Maps>();
    std::shared_ptr<PlayerLevelService> level;
    std::shared_ptr<UpgradesService> upgrades;
    std::shared_ptr<TumbraPassService> pass;
    Engine::Ref<Belongings> belongings;
    std::map<PaymentType, int> wallet;
    std::string source;
    std::set<int> won;
};

} // namespace Tovak::Test
