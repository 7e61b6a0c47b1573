/*
 * Tests small tools that need no game: routines run side by side, two pools, layer masks and
 * single bits. Only the routines need a world, whose frames move them on. The pools are static and
 * keep what is returned to them, so a test must reckon with what it has put there before.
 */
#include "engine/scene/World.h"
#include "game/spare/tools/CocurrentRoutineHandler.h"
#include "game/spare/tools/LayerMaskExtentions.h"
#include "game/spare/tools/ListPool.h"
#include "game/spare/tools/NumberExtensions.h"
#include "game/spare/tools/SharedPool.h"

#include <gmock/gmock.h>

using namespace Tovak;

namespace {

// Filled by the routines and by the callbacks at their end, so its order is the order of ending. A
// test clears it before use.
std::vector<std::string> calls;

Engine::Routine WaitFrames(int frames)
{
    for (int i = 0; i < frames; ++i)
        co_await Engine::NextFrame();
    calls.push_back(std::to_string(frames));
}

} // namespace

TEST(SpareToolsTest, RoutinesRunSideBySideUntilTheLastEnds)
{
    Engine::World world;
    calls.clear();
    CocurrentRoutineHandler both([] { calls.push_back("finished"); }, true,
                                 {[] { return WaitFrames(3); }, [] { return WaitFrames(1); }});
    both.Start();
    // Eight frames are more than the three that the longer routine waits for.
    for (int i = 0; i < 8; ++i)
        world.Frame();
    EXPECT_THAT(calls, testing::ElementsAre("1", "3", "finished"));

    // Without routines the callback runs inside Start, with no frame in between.
    CocurrentRoutineHandler none([] { calls.push_back("at once"); }, false);
    none.Start();
    EXPECT_EQ(calls.back(), "at once");
}

TEST(SpareToolsTest, TheLatestReturnedComesFirst)
{
    using Shared = Multiplayer::Pool<>;
    Shared::Return(std::make_unique<std::string>("a"));
    Shared::Return(std::make_unique<std::string>("b"));
    // A null is not kept. Otherwise it would be the first to come back; instead the third Get
    // finds the pool empty and makes a new string.
    Shared::Return(std::unique_ptr<std::string>());
    EXPECT_EQ(*Shared::Get<std::string>(), "b");
    EXPECT_EQ(*Shared::Get<std::string>(), "a");
    EXPECT_EQ(*Shared::Get<std::string>(), "");
}

TEST(SpareToolsTest, LayersInMasks)
{
    using Engine::Layer;
    const Engine::LayerMask mask = Engine::MaskOf({Layer::Enemy, Layer::Boss});
    EXPECT_TRUE(LayerMaskExtentions::LayerMaskContainsLayer(mask, Layer::Boss));
    EXPECT_FALSE(LayerMaskExtentions::LayerMaskContainsLayer(mask, Layer::Hero));
    // Removing a layer that is not in the mask must leave it as it is, not toggle it.
    EXPECT_EQ(LayerMaskExtentions::RemoveLayerFromLayerMask(mask, Layer::Hero), mask);
    EXPECT_EQ(LayerMaskExtentions::RemoveLayerFromLayerMask(mask, Layer::Boss),
              LayerMaskExtentions::GetLayerMaskFromLayer(Layer::Enemy));
}

TEST(SpareToolsTest, TheSmallestSufficientListComesBack)
{
    using Pool = ListPool<short>; // of this test alone
    auto first = Pool::Get(0);
    EXPECT_EQ(first.capacity(), 16u);
    first.push_back(7);
    const short* const memory = first.data();
    Pool::Return(std::move(first));
    auto again = Pool::Get(8);
    EXPECT_EQ(again.data(), memory);
    EXPECT_TRUE(again.empty());

    Pool::Return(std::vector<short>(4));
    Pool::Return(std::vector<short>(32));
    Pool::Return(std::nullopt);
    // The list of 4 is too small for 16, so the one of 32 is taken, and the 4 is left for the next
    // call. The list of 16 is still held by again.
    EXPECT_EQ(Pool::Get(16).capacity(), 32u);
    EXPECT_EQ(Pool::Get(0).capacity(), 4u);
}

TEST(SpareToolsTest, BitsOfBytesAndIntegers)
{
    uint8_t flags = 0x80;
    EXPECT_TRUE(NumberExtensions::IsBitSet(flags, 7));
    // Works on a copy: flags stays 0x80, so clearing bit 7 through SetBit then leaves 0 in both
    // the result and the variable.
    EXPECT_EQ(NumberExtensions::SetBitNoRef(flags, 0, true), 0x81);
    EXPECT_EQ(NumberExtensions::SetBit(flags, 7, false), 0);
    EXPECT_EQ(flags, 0);
    // Bit 31 is the sign bit, so the integer is negative here and must still report the bit as
    // set.
    EXPECT_TRUE(NumberExtensions::IsBitSet(NumberExtensions::SetBitNoRef(int32_t{0}, 31, true), 31));
}
