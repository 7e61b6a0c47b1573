#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavLink.h"
#include "engine/physics/Collider.h"
#include "engine/scene/World.h"
#include "game/campaign/units/BaseMovementController.h"
#include "game/items/bonuses/BonusManager.h"

#include <gtest/gtest.h>

using namespace Tovak;
using Engine::Vec3;

namespace {

// A unit on a floor of 40 by 40 metres.
struct UnitMovementTest : testing::Test
{
    UnitMovementTest()
    {
        auto& ground = world.AddObject("Floor").AddComponent<Engine::BoxCollider>();
        ground.SetBox({0, -0.5f, 0}, {40, 1, 40});
        ground.SetWalkable(true);
        Engine::SceneObject& object = world.AddObject("Unit", false);
        agent = &object.AddComponent<Engine::NavAgent>();
        bonuses = &object.AddComponent<BonusManager>();
        unit = &object.AddComponent<BaseMovementController>();
        object.SetActive(true);
        Pass(0.1);
    }
    void Pass(double seconds)
    {
        for (int frames = static_cast<int>(std::lround(seconds * 60)); frames > 0; --frames)
            world.Frame();
    }
    Vec3 Place() const { return unit->GetTransform().Position(); }

    Engine::World world;
    Engine::NavAgent* agent;
    BonusManager* bonuses;
    BaseMovementController* unit;
};

} // namespace

TEST_F(UnitMovementTest, OnlyTheWalkThatArrivesCallsBack)
{
    std::string told;
    unit->GoToPoint({9, 0, 0}, [&] { told += "old"; });
    Pass(0.5);
    unit->GoToPoint({0, 0, 5}, [&] { told += "new"; }, {-1, 0, 0});
    EXPECT_TRUE(unit->UpdateDestinationPoint({0, 0, 4}, [&] { told += "never"; }));
    Pass(5);
    EXPECT_EQ(told, "new");
    EXPECT_LT(Engine::Distance(Place(), {0, 0, 4}), 0.15f);
    EXPECT_LT(Engine::Distance(unit->GetTransform().Forward(), {-1, 0, 0}), 0.01f);

    unit->GoToPoint(Place(), [&] { told += "!"; });
    EXPECT_EQ(told, "new") << "nobody arrives before he has set out";
    Pass(0.1);
    EXPECT_EQ(told, "new!");

    unit->GoToPoint(
        {15, 0, 0}, [&] { told += "late"; }, {}, 0.5f);
    Pass(0.6);
    EXPECT_EQ(told, "new!late");
    const Vec3 stopped = Place();
    unit->GoToPoint({15, 0, 0}, [&] { told += "stopped"; });
    unit->StopMoveRoutine();
    Pass(3);
    EXPECT_EQ(told, "new!late");
    EXPECT_LT(Engine::Distance(Place(), stopped), 0.5f);
    EXPECT_FALSE(unit->UpdateDestinationPoint({0, 0, 0}, [&] { told += "+"; }));
    Pass(6);
    EXPECT_EQ(told, "new!late+");
}

TEST_F(UnitMovementTest, AnArrivalMayBeTheNextStart)
{
    int walks = 0;
    std::function<void()> next = [&] {
        if (++walks < 4)
            unit->GoToPoint({walks % 2 ? 2.0f : 0.0f, 0, 0}, next);
    };
    unit->GoToPoint({0, 0, 0}, next);
    Pass(6);
    EXPECT_EQ(walks, 4);
}

TEST_F(UnitMovementTest, ItsBonusesSetItsPace)
{
    bonuses->AddBonus(BonusType::SPEED, 0.5f);
    EXPECT_FLOAT_EQ(agent->Speed(), 5.25f);
    unit->ChangeSpeeds(2);
    EXPECT_FLOAT_EQ(agent->Speed(), 7);
    unit->_Reset();
    EXPECT_FLOAT_EQ(agent->Speed(), 3.5f) << "the bonus is dropped";
    unit->Activate(true);
    EXPECT_FLOAT_EQ(agent->Speed(), 5.25f) << "and back with the next life";
    unit->UpdateSpeeds(-1.5f);
    EXPECT_EQ(agent->Speed(), 0);
}

// Brought off the mesh, it goes on from the nearest ground; too far from any, it is where it can be.
TEST_F(UnitMovementTest, ItFindsBackToTheGround)
{
    bool arrived = false;
    unit->GetTransform().SetPosition({0, 4, 0});
    unit->GoToPoint({3, 0, 0}, [&] { arrived = true; });
    Pass(3);
    EXPECT_TRUE(arrived);
    EXPECT_LT(Engine::Distance(Place(), {3, 0, 0}), 0.15f);

    unit->GetTransform().SetPosition({90, 0, 0});
    arrived = false;
    unit->GoToPoint({3, 0, 0}, [&] { arrived = true; });
    Pass(0.1);
    EXPECT_TRUE(arrived);
    EXPECT_EQ(Place(), Vec3(90, 0, 0));
}

TEST_F(UnitMovementTest, AUnitCrossesAGapWhereALinkLeadsOver)
{
    auto& island = world.AddObject("Island").AddComponent<Engine::BoxCollider>();
    island.SetBox({30, -0.5f, 0}, {14, 1, 14}); // three metres beyond the floor
    island.SetWalkable(true);
    const auto walk = [this](Vec3 point) {
        bool hasArrived = false;
        unit->GoToPoint(point, [&hasArrived] { hasArrived = true; });
        for (int frames = 0; frames < 20 * 60 && !hasArrived; ++frames)
            world.Frame();
        EXPECT_TRUE(hasArrived);
        return Engine::Distance(Place(), point) < 0.15f;
    };
    EXPECT_FALSE(walk({28, 0, 0})) << "it waits at the edge";
    world.AddObject("Bridge").AddComponent<Engine::NavLink>().Set({19.5f, 0, 4}, {23.5f, 0, 4}, false);
    EXPECT_TRUE(walk({28, 0, 0}));
    EXPECT_TRUE(agent->UpdatesRotation());
    EXPECT_FALSE(walk({10, 0, 0})) << "the link leads one way";
}
