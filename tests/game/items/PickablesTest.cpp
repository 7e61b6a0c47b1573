#include "engine/audio/Sound.h"
#include "game/items/pickables/IPickablesService.h"
#include "tests/game/PartialGame.h"

#include <gtest/gtest.h>

using namespace Tovak;

TEST(Pickables, AreKnownByTheirNumber)
{
    const Tovak::Test::PartialGame shop;
    const auto& pickables = *shop.world.Find<IPickablesService>();
    std::string text;
    std::shared_ptr<Engine::Sound> clip;
    pickables.GetPickableOnPickUpInfo(2, text, clip);
    EXPECT_EQ(text, "Health!");
    EXPECT_EQ(clip->Name(), "PickUpHealth");
    pickables.GetPickableOnPickUpInfo(77, text, clip);
    EXPECT_EQ(text, "");
    EXPECT_EQ(clip, nullptr);
}
