#include "engine/screen/WordPlaces.h"

#include <gtest/gtest.h>

using namespace Engine;

// On a picture of 1000 by 500 with a panel in its upper left corner, words of 200 by 40.
TEST(WordPlaces, KeepWordsWholeAndClearOfWhatIsShown)
{
    const struct
    {
        Vec2 middle, found;
    } cases[] = {
        {{500, 250}, {500, 250}},   {{30, 250}, {100, 250}},  {{-40, 5}, {100, 20}},
        {{1080, 250}, {900, 250}},  {{500, 490}, {500, 380}}, {{350, 350}, {350, 279}},
        {{-300, 250}, {-300, 250}}, {{500, -30}, {500, -30}}, {{500, 700}, {500, 700}},
    };
    for (const auto& c : cases) {
        WordPlaces places({1000, 500}, 400, {{{50, 300}, {300, 400}}});
        EXPECT_EQ(places.Find(c.middle, {200, 40}), c.found) << c.middle.x << " " << c.middle.y;
    }
    WordPlaces places({1000, 500}, 400, {});
    EXPECT_EQ(places.Find({500, 450}, {200, 40}), Vec2(500, 380));
    EXPECT_EQ(places.Find({550, 450}, {200, 40}), Vec2(550, 339)) << "below the first";
    EXPECT_EQ(places.Find({750, 450}, {200, 40}), Vec2(750, 380));
}
