#include "tests/game/liveops/PlayerLife.h"

#include <gtest/gtest.h>

#include <iomanip>
#include <iostream>

using namespace Tovak;
using namespace Tovak::Test;

namespace {

constexpr PaymentType Currencies[] = {PaymentType::DOLLARS, PaymentType::GEMS, PaymentType::TOKEN};

struct Lifestyle
{
    const char* description;
    Habits habits;
    friend std::ostream& operator<<(std::ostream& out, const Lifestyle& life)
    {
        return out << life.description;
    }
};

// How the rules of the amounts, in content/assets/liveops/README.md, turn out for somebody. The tables show
// it week by week: build/game_tests --gtest_filter='*Economy*'
struct EconomyTest : testing::TestWithParam<Lifestyle>
{
    static void PrintHeading()
    {
        std::cout << GetParam().description << "\n"
                  << " day level campaign     dollars    left       gems    left     tokens    left"
                     "   bought   wishes in dollars\n";
    }
    void Print(int day)
    {
        std::cout << std::setw(4) << day << std::setw(6) << life.Get<IPlayerLevelService>().GetCurrentLevel()
                  << std::setw(9) << life.highestLevel;
        for (const PaymentType currency : Currencies)
            std::cout << std::setw(currency == PaymentType::DOLLARS ? 12 : 11) << earned[currency]
                      << std::setw(8) << life.Get<IResourcesService>().GetResource(currency);
        std::vector<int> prices;
        for (const Want& want : life.Wants())
            if (want.currency == PaymentType::DOLLARS)
                prices.push_back(want.price);
        std::cout << std::setw(9) << life.today.bought << std::setw(8) << prices.size() << ": "
                  << prices.front() << " to " << prices.back() << "\n";
    }
    void PrintSources()
    {
        for (auto& [source, brought] : life.sources) {
            std::cout << std::setw(24) << source;
            for (const PaymentType currency : Currencies)
                std::cout << std::setw(9) << brought[currency];
            std::cout << "\n";
        }
    }
    // Something that has to be saved for.
    bool HasFarWish(PaymentType currency)
    {
        const auto wants = life.Wants();
        return std::any_of(wants.begin(), wants.end(), [&](const Want& want) {
            return want.currency == currency &&
                   !life.Get<IResourcesService>().HasEnoughCurrency(currency, want.price);
        });
    }

    PlayerLife life{GetParam().habits};
    std::map<PaymentType, int> earned, spent;
};

} // namespace

TEST_P(EconomyTest, SomethingIsAlwaysNearAndSomethingAlwaysFar)
{
    int withoutPurchase = 0;
    std::map<PaymentType, int> withoutWish;
    PrintHeading();
    for (int day = 1; day <= 90; ++day) {
        life.PlayADay();
        withoutPurchase = life.today.bought > 0 ? 0 : withoutPurchase + 1;
        EXPECT_LE(withoutPurchase, 1) << "nothing to buy for days, day " << day;
        for (const PaymentType currency : Currencies) {
            earned[currency] += life.today.earned[currency];
            spent[currency] += life.today.spent[currency];
            withoutWish[currency] = HasFarWish(currency) ? 0 : withoutWish[currency] + 1;
            EXPECT_LE(withoutWish[currency], 7) // the market's best changes every week
                << "nothing to save for, currency " << static_cast<int>(currency) << ", day " << day;
        }
        if (day <= 3 || day % 7 == 0 || day == 90)
            Print(day);
    }
    PrintSources();
    for (const PaymentType currency : Currencies)
        EXPECT_GT(spent[currency], earned[currency] * 0.8) << static_cast<int>(currency);
}

INSTANTIATE_TEST_SUITE_P(Lives, EconomyTest,
                         testing::Values(Lifestyle{"Twenty minutes every evening", {{19}, 20}},
                                         Lifestyle{"Half an hour, three times a day", {{8, 13, 20}, 30}}),
                         [](const auto& life) { return life.index == 0 ? "Casual" : "Keen"; });
