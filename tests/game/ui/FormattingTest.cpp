#include "engine/text/Localization.h"
#include "game/ui/framework/Utils.h"
#include "game/ui/framework/formatting/TextFormatter.h"
#include "tests/common/SourceFolder.h"

#include <gtest/gtest.h>

using namespace Tovak;

TEST(Formatting, Amounts)
{
    const struct
    {
        int64_t score;
        int sprite;
        const char* shown;
    } cases[] = {{1234567, -1, "1.23 KK"},
                 {1999999, -1, "1.99 KK"},
                 {1500000, -1, "1.5 KK"},
                 {2000000, -1, "2 KK"},
                 {0, -1, "0"},
                 {999, -1, "999"},
                 {1000, -1, "1 000"},
                 {999999, -1, "999 999"},
                 {1234, 0, "<sprite=0> 1 234"},
                 {1234567, 2, "<sprite=2> 1.23 kk"}};
    for (const auto& [score, sprite, shown] : cases)
        EXPECT_EQ(TextFormatter::FormatScore(score, sprite), shown);
    Engine::Localization::Load(SourceFolder() + "/content/texts");
    Engine::Localization::Select("fr");
    EXPECT_EQ(TextFormatter::FormatScore(1234567, -1), "1,23 KK");
    Engine::Localization::Select("en");
}

TEST(Formatting, LevelsAndTimes)
{
    EXPECT_EQ(TextFormatter::FormatLevel(7, 3), "level007");
    EXPECT_EQ(TextFormatter::FormatLevel(1234, 3), "level1234");
    for (const auto& [seconds, shown] :
         {std::pair{0, ""}, {45, "1m"}, {119, "1m"}, {3600, "1h"}, {7325, "2h 2m"}})
        EXPECT_EQ(Utils::FormatTimeString(seconds), shown);
}
