#include "game/core/pools/Pool.h"
#include "engine/scene/World.h"
#include "game/core/pools/SimplePool.h"
#include "game/core/utils/IListExtensions.h"
#include "game/core/utils/StringUtils.h"

#include <gmock/gmock.h>

using namespace Tovak;
using testing::ElementsAre;

namespace {

struct Bullet : Engine::Component, ISpawnable
{
    Engine::SceneObject& Transform() override { return Object(); }
    void Init(std::function<void(ISpawnable&)> Release) override { release = std::move(Release); }
    void Clear() override { Object().Destroy(); }
    void OnRelease() override { Object().SetActive(false); }
    void OnDisabled() override { release(*this); } // hidden by anybody: it goes home
    void OnRequested() override { Object().SetActive(true); }
    std::function<void(ISpawnable&)> release;
};

struct PoolTest : testing::Test
{
    Engine::World world;
    std::vector<Bullet*> released, cleared;
    Pool<Bullet> pool{[this]() -> Bullet& { return world.AddObject("Bullet").AddComponent<Bullet>(); },
                      [this](Bullet& bullet) { released.push_back(&bullet); },
                      [this](Bullet& bullet) { cleared.push_back(&bullet); }};
};

} // namespace

TEST_F(PoolTest, TheLongestRestingComesBackFirstAndOnce)
{
    Bullet& a = pool.RequestObj(Engine::Vec3(1, 2, 3));
    EXPECT_EQ(a.Object().Position(), Engine::Vec3(1, 2, 3));
    Bullet& b = pool.RequestObj();
    a.release(a);
    a.release(a); // it must not get two owners
    pool.ReleaseObj(b);
    EXPECT_THAT(released, ElementsAre(&a, &b));
    EXPECT_FALSE(a.Object().IsActive());
    EXPECT_EQ(&pool.RequestObj(), &a);
    EXPECT_EQ(&pool.RequestObj(), &b);

    Bullet& c = pool.RequestObj();
    released.clear();
    pool.ReleaseActive();
    EXPECT_THAT(released, ElementsAre(&a, &b, &c));
    a.Object().Destroy(); // with its scene, for example
    EXPECT_EQ(&pool.RequestObj(), &b);
    pool.Clear();
    EXPECT_THAT(cleared, ElementsAre(&c, &b));
    EXPECT_EQ(pool.CountFree() + pool.CountActive(), 0u);
}

TEST_F(PoolTest, PlainObjectsHavePoolsToo)
{
    int made = 0;
    SimplePool<std::shared_ptr<int>> simple([&made] { return std::make_shared<int>(++made); },
                                            [](const auto&) {});
    const auto a = simple.RequestObj(), b = simple.RequestObj();
    simple.ReleaseObj(b);
    simple.ReleaseObj(b);
    simple.ReleaseObj(a);
    EXPECT_EQ(simple.RequestObj(), b);
    EXPECT_EQ(simple.RequestObj(), a);
    EXPECT_EQ(*simple.RequestObj(), 3);
}

TEST_F(PoolTest, ListsShuffleEveryElementAwayAndRemoveBySwap)
{
    using namespace Multiplayer;
    std::vector<int> list{0, 1, 2, 3, 4};
    for (int round = 0; round < 20; ++round) {
        const std::vector<int> before = list;
        IListExtensions::Shuffle(list);
        for (size_t i = 0; i < list.size(); ++i)
            EXPECT_NE(list[i], before[i]);
    }
    list = {1, 2, 3};
    EXPECT_TRUE(IListExtensions::RemoveBySwap(list, 1));
    EXPECT_FALSE(IListExtensions::RemoveBySwap(list, 1));
    EXPECT_THAT(list, ElementsAre(3, 2));
    EXPECT_EQ(IListExtensions::PopLast(list), 2);
    IListExtensions::Clear(list);
    EXPECT_THAT(list, ElementsAre(0));
}

TEST(UtilsTest, NumbersInNames)
{
    const struct
    {
        const char* text;
        bool found;
        int number;
    } cases[] = {{"Rifle_12", true, 12},
                 {"Pistol", false, 0},
                 {"A1B2", true, 12},
                 {"007", true, 7},
                 {"99999999999", false, 0}};
    for (const auto& c : cases) {
        int number = -1;
        EXPECT_EQ(StringUtils::TryGetNumFromString(c.text, number), c.found) << c.text;
        EXPECT_EQ(number, c.number) << c.text;
    }
}
