#include "engine/navigation/NavAgent.h"
#include "engine/navigation/NavObstacle.h"
#include "engine/navigation/NavigationSystem.h"
#include "engine/physics/Collider.h"
#include "engine/scene/World.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace {

// A floor of 30 by 30 m at height 0 around the middle.
struct NavigationTest : testing::Test
{
    World world;
    SceneObject& map = world.AddObject("Map");
    BoxCollider& floor = AddBox({0, -0.5f, 0}, {30, 1, 30}, true);

    BoxCollider& AddBox(Vec3 center, Vec3 size, bool walkable = false)
    {
        auto& box = map.AddChild("Box").AddComponent<BoxCollider>();
        box.SetBox(center, size);
        box.SetWalkable(walkable);
        return box;
    }
    NavAgent& AddAgent(Vec3 position)
    {
        SceneObject& object = world.AddObject("Agent");
        object.SetPosition(position);
        return object.AddComponent<NavAgent>();
    }
    void Frames(int count)
    {
        for (int i = 0; i < count; ++i)
            world.Frame();
    }
    bool WalksTo(NavAgent& agent, Vec3 end, int frames)
    {
        for (int i = 0; i < frames; ++i) {
            if (Distance(agent.Object().Position(), end) < 0.1f && agent.Velocity() == Vec3(0))
                return true;
            world.Frame();
        }
        return false;
    }
};

} // namespace

TEST_F(NavigationTest, TheMeshFollowsTheScenery)
{
    const auto height = [](Vec3 point, float distance = 1) {
        NavHit hit;
        return Navigation::Sample(point, distance, hit) ? hit.position.y : -1;
    };
    EXPECT_FLOAT_EQ(height({3, 0.4f, 3}), 0);
    EXPECT_EQ(height({17, 0, 0}), -1);
    EXPECT_FLOAT_EQ(height({17, 0, 0}, 6), 0);
    BoxCollider& wall = AddBox({3, 1, 3}, {4, 2, 4});
    EXPECT_EQ(height({3, 0.4f, 3}), -1) << "neither below a wall nor on it";
    wall.SetWalkable(true);
    EXPECT_FLOAT_EQ(height({3, 2.1f, 3}), 2);
    wall.SetEnabled(false);
    EXPECT_FLOAT_EQ(height({3, 0.4f, 3}), 0);

    BoxCollider* const crates[] = {&AddBox({5, 1, -5}, Vec3(2)), &AddBox({9, 1, -5}, Vec3(2))};
    Frames(1);
    EXPECT_EQ(height({5, 0, -5}), -1);
    Frames(1);
    auto& mesh = world.System<NavigationSystem>().Mesh();
    const auto version = mesh.Version();
    for (BoxCollider* crate : crates) {
        crate->SetEnabled(false);
        EXPECT_FLOAT_EQ(height({5, 0, -5}), 0);
    }
    EXPECT_EQ(mesh.Version(), version + 1) << "both in one go";
    EXPECT_EQ(height({9, 0, -5}), -1);
    Frames(1);
    EXPECT_FLOAT_EQ(height({9, 0, -5}), 0);
    const auto settled = mesh.Version();
    map.SetActive(false);
    map.SetActive(true);
    EXPECT_FLOAT_EQ(height({9, 0, -5}), 0);
    EXPECT_EQ(mesh.Version(), settled) << "nothing is different";

    // A ramp's heights are those of its surface.
    BoxCollider& ramp = AddBox(Vec3(0), {3, 0.2f, 8}, true);
    ramp.Object().SetPose({-6, 1, 0}, FromEuler({-20, 0, 0}));
    NavHit hit;
    for (const float z : {-2.0f, 0.0f, 1.5f, 3.0f}) {
        const float expected = 1 + z * std::tan(glm::radians(20.0f)) + 0.1f / std::cos(glm::radians(20.0f));
        ASSERT_TRUE(Navigation::Sample({-6, expected, z}, 1, hit));
        EXPECT_NEAR(hit.position.y, expected, 0.06f) << z;
    }
}

TEST_F(NavigationTest, EmptyGroundJoinsWhatStandsOnIt)
{
    floor.SetBox({0, -0.5f, 0}, {120, 1, 120});
    AddBox({0, 1, 0}, {6, 2, 6}); // the squares next to the middle have something on them, the others nothing
    NavPath path;
    for (const Vec3 end : {Vec3(-50, 0, -3), Vec3(40, 0, 50), Vec3(3, 0, -50)}) {
        ASSERT_TRUE(Navigation::CalculatePath({5, 0, 5}, end, Navigation::AllAreas, path));
        EXPECT_EQ(path.status, NavPath::Status::Complete);
        EXPECT_LT(Distance(path.corners.back(), end), 0.01f);
    }
    NavAgent& agent = AddAgent({20, 0, 20});
    agent.SetDestination({40, 0, 4});
    EXPECT_TRUE(WalksTo(agent, {40, 0, 4}, 60 * 9));
}

TEST_F(NavigationTest, PathsLeadAroundWallsOrAsNearAsPossible)
{
    AddBox({0, 1, 2}, {1, 2, 26}); // open at one end
    NavPath path;
    ASSERT_TRUE(Navigation::CalculatePath({-8, 0, 5}, {8, 0, 5}, Navigation::AllAreas, path));
    EXPECT_EQ(path.status, NavPath::Status::Complete);
    ASSERT_GE(path.corners.size(), 4u);
    EXPECT_LT(path.corners[1].z, -11);
    EXPECT_LT(path.corners.size(), 6u);

    AddBox({0, 1, -13}, {1, 2, 6}); // now closed
    ASSERT_TRUE(Navigation::CalculatePath({-8, 0, 5}, {8, 0, 5}, Navigation::AllAreas, path));
    EXPECT_EQ(path.status, NavPath::Status::Partial);
    EXPECT_NEAR(path.corners.back().x, -0.9f, 0.25f);

    NavHit hit;
    EXPECT_TRUE(Navigation::Raycast({-8, 0, 5}, {8, 0, 5}, hit));
    EXPECT_NEAR(hit.position.x, -0.9f, 0.25f);
    EXPECT_FALSE(Navigation::Raycast({-8, 0, 5}, {-8, 0, -5}, hit));
    EXPECT_FALSE(Navigation::Raycast({-8, 0, 5}, {-8, -1, 5}, hit)) << "straight down nothing is in the way";
}

TEST_F(NavigationTest, AnAgentWalksRoundTheWallAndStopsAtItsEnd)
{
    AddBox({0, 1, 2}, {1, 2, 26});
    NavAgent& agent = AddAgent({-8, 0, 5});
    EXPECT_TRUE(agent.IsOnMesh());
    EXPECT_TRUE(agent.SetDestination({8, 0, 5}));
    EXPECT_TRUE(agent.IsPathPending());
    Frames(1);
    EXPECT_FALSE(agent.IsPathPending());
    Frames(100);
    EXPECT_NEAR(Length(agent.Velocity()), 3.5f, 0.01f);
    EXPECT_GT(glm::dot(agent.GetTransform().Forward(), Normalized(agent.Velocity())), 0.99f);
    // 48 m at 3.5 m/s, with room for acceleration and corners.
    EXPECT_TRUE(WalksTo(agent, {8, 0, 5}, 60 * 15));
    Frames(30);
    EXPECT_LT(Distance(agent.Object().Position(), agent.Path().corners.back()), 0.01f) << "it does not drift";

    agent.SetDestination({8, 0, -5});
    Frames(30);
    agent.SetStopped(true);
    Frames(60);
    const Vec3 stopped = agent.Object().Position();
    Frames(10);
    EXPECT_EQ(agent.Object().Position(), stopped);
    agent.SetStopped(false);
    EXPECT_TRUE(WalksTo(agent, {8, 0, -5}, 300));
}

TEST_F(NavigationTest, AnAgentGoesOnFromWhereItIsPut)
{
    NavAgent& agent = AddAgent({-8, 0, 5});
    agent.SetDestination({8, 0, 5});
    Frames(30);
    agent.Object().SetPosition({8, 0, -5});
    EXPECT_TRUE(WalksTo(agent, {8, 0, 5}, 60 * 5));

    agent.Object().SetPosition({100, 0, 0});
    Frames(1);
    EXPECT_FALSE(agent.IsOnMesh());
    EXPECT_FALSE(agent.SetDestination({0, 0, 0}));
    EXPECT_FALSE(agent.Warp({90, 0, 0}));
    EXPECT_EQ(agent.Object().Position(), Vec3(100, 0, 0));
    EXPECT_TRUE(agent.Warp({1, 0.2f, 1}));
    EXPECT_EQ(agent.Object().Position(), Vec3(1, 0, 1));
    agent.SetEnabled(false);
    EXPECT_FALSE(agent.SetDestination({0, 0, 0}));
    EXPECT_FALSE(agent.IsOnMesh());
    Frames(5);
}

TEST_F(NavigationTest, AgentsSurviveTheRemovalOfAllMeshesAndFindTheNextOne)
{
    NavAgent& agent = AddAgent({-8, 0, 5});
    agent.SetDestination({8, 0, 5});
    Frames(30);
    Navigation::RemoveAll();
    const Vec3 stranded = agent.Object().Position();
    Frames(10);
    EXPECT_FALSE(agent.IsOnMesh());
    EXPECT_EQ(agent.Object().Position(), stranded);
    NavHit hit;
    EXPECT_FALSE(Navigation::Sample({0, 0, 0}, 6, hit));
    AddBox({5, 1, 5}, Vec3(1)); // even though the old map is still there and changes
    EXPECT_FALSE(Navigation::Sample({0, 0, 0}, 6, hit));
    map.Destroy();
    auto& next = world.AddObject("Next").AddComponent<BoxCollider>();
    next.SetBox({0, -0.5f, 0}, {30, 1, 30});
    next.SetWalkable(true);
    Frames(1);
    EXPECT_TRUE(agent.IsOnMesh());
    EXPECT_TRUE(agent.SetDestination({0, 0, 0}));
}

TEST_F(NavigationTest, AgentsAvoidEachOtherAndObstacles)
{
    NavAgent& a = AddAgent({-8, 0, 0});
    a.Object().AddComponent<CapsuleCollider>(); // cuts no hole below itself
    NavAgent& b = AddAgent({8, 0, 0});
    SceneObject& post = world.AddObject("Post");
    post.SetPosition({0, 0, 5});
    auto& obstacle = post.AddComponent<NavObstacle>();
    a.SetDestination({8, 0, 0});
    b.SetDestination({-8, 0, 0});
    float nearest = 100;
    for (int i = 0; i < 60 * 8; ++i) {
        world.Frame();
        nearest = std::min(nearest, Distance(a.Object().Position(), b.Object().Position()));
    }
    EXPECT_GT(nearest, 0.7f);
    EXPECT_LT(Distance(a.Object().Position(), {8, 0, 0}), 0.1f);
    EXPECT_LT(Distance(b.Object().Position(), {-8, 0, 0}), 0.1f);

    a.Warp({-5, 0, 5});
    a.SetDestination({5, 0, 5});
    nearest = 100;
    for (int i = 0; i < 60 * 8; ++i) {
        world.Frame();
        nearest = std::min(nearest, Distance(a.Object().Position(), post.Position()));
    }
    EXPECT_GT(nearest, 0.8f);
    EXPECT_LT(Distance(a.Object().Position(), {5, 0, 5}), 0.1f);
    a.SetDestination({0, 0, 5}); // the obstacle's own place: it comes near and waits
    Frames(60 * 5);
    EXPECT_NEAR(Distance(a.Object().Position(), {0, 0, 5}), 1, 0.15f);
    const Vec3 waits = a.Object().Position();
    Frames(30);
    EXPECT_LT(Distance(a.Object().Position(), waits), 0.02f);

    NavHit hit;
    EXPECT_TRUE(Navigation::Sample({0, 0, 5}, 0.2f, hit));
    obstacle.SetCarving(true);
    EXPECT_FALSE(Navigation::Sample({0, 0, 5}, 0.2f, hit));
    obstacle.SetEnabled(false);
    Frames(1);
    EXPECT_TRUE(Navigation::Sample({0, 0, 5}, 0.2f, hit));
}
