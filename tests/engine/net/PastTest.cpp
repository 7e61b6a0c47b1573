#include "engine/net/Past.h"

#include "engine/net/Hitbox.h"
#include "engine/net/NetworkTransform.h"
#include "engine/physics/Collider.h"
#include "tests/engine/Match.h"
#include "tests/engine/TempFolder.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace {

struct Aim
{
    Vec2 move{0}, aim{0};
    uint32_t fire = 0;
};

// Runs to and fro, at 12 m/s.
class Runaway : public NetworkBehaviour
{
public:
    Vec3 shown{0}; // in the last frame
    void OnTick() override
    {
        if (HasStateAuthority())
            GetTransform().SetPosition({std::sin(static_cast<float>(Tick()) * 0.05f) * 4, 0, 10});
    }
    void OnLateUpdate() override { shown = GetTransform().Position(); }
};

// Shoots on the server and, ahead of it, on its player's phone.
class Shooter : public NetworkBehaviour
{
public:
    int shots = 0, hits = 0, hitsNow = 0;
    void OnTick() override
    {
        const auto input = GetInput<Aim>();
        if (!input || !input->fire || GetRunner().IsResimulation())
            return;
        ++shots;
        const Vec3 direction(input->aim.x, 0, input->aim.y);
        const PlayerRef owner = GetNetworkObject().InputAuthority();
        const Vec3 from = direction + Vec3(0, 1, 0);
        hits += static_cast<bool>(Past::Raycast(GetRunner(), owner, from, direction, 20));
        hitsNow += static_cast<bool>(Past::Raycast(GetRunner(), {}, from, direction, 20));
    }
};

const RegisterComponent<Runaway> runaway("Runaway");
const RegisterComponent<Shooter> shooter("Shooter");

class PastTest : public testing::Test
{
protected:
    void SetUp() override
    {
        folder.Write("templates/Runaway.json", R"({"components": [{"type": "NetworkObject"},
            {"type": "Runaway"}, {"type": "NetworkTransform"}, {"type": "Hitbox", "radius": 0.3}]})");
        folder.Write("templates/Shooter.json", R"({"components": [{"type": "NetworkObject"},
            {"type": "Shooter"}, {"type": "NetworkTransform"}, {"type": "Hitbox"}]})");
        folder.Write("templates/Figure.json", R"({"components": [{"type": "NetworkObject"},
            {"type": "CapsuleCollider", "layer": "Agent"}, {"type": "Hitbox"}],
            "children": [{"name": "Head", "components":
                [{"type": "Hitbox", "center": [0, 2.2, 0], "radius": 0.3, "height": 0.6}]}]})");
        Content::Load(folder.Path());
    }
    void TearDown() override { Content::Unload(); }

    // Everybody aims at what he sees.
    static void AimAtWhatIsShown(Match::Peer& peer)
    {
        peer.runner->InputWanted.Add(&peer, [&peer](NetworkInput& input) {
            const auto targets = peer.All<Runaway>();
            if (targets.empty() || targets[0]->shown == Vec3(0))
                return;
            const Vec3 way = Normalized(targets[0]->shown);
            input.Set(Aim{{}, {way.x, way.z}, peer.runner->Tick() % 10 == 0});
        });
    }

    TempFolder folder;
};

TEST_F(PastTest, WhoeverAimsWellHitsAsFarBackAsIsFair)
{
    const struct
    {
        LineQuality quality;
        bool isFair;
    } cases[] = {{{}, true}, {{.delay = 5, .uneven = 2, .loss = 0.02f}, true}, {{.delay = 20}, false}};
    for (const auto& [quality, isFair] : cases) {
        Match match(1, quality, AimAtWhatIsShown);
        match.Frames(60);
        match.Server().Spawn("Runaway");
        match.Server().Spawn("Shooter", {1});
        match.Frames(1200);
        for (const Match::Peer* peer : {&match.Player(1), &match.Server()}) {
            const auto& shooter = peer->Only<Shooter>();
            const bool sees = isFair || peer != &match.Server();
            SCOPED_TRACE(std::to_string(quality.delay) + " frames' delay, seen by " +
                         (peer == &match.Server() ? "the server" : "the player"));
            EXPECT_GT(shooter.shots, 90);
            if (sees)
                EXPECT_GE(shooter.hits, shooter.shots - 2); // lost inputs press nothing
            else
                EXPECT_LT(shooter.hits, shooter.shots / 2);
        }
        const auto& onServer = match.Server().Only<Shooter>();
        EXPECT_LT(onServer.hitsNow, onServer.shots / 2) << "it should have run off meanwhile";
    }
}

TEST_F(PastTest, FindsScenerySwitchesAndNobodysOwnHitboxes)
{
    Match match(2);
    Match::Peer& server = match.Server();
    NetworkObject& figure = server.Spawn("Figure", {1});
    {
        const World::Inside inside(server.GetWorld());
        figure.Object().SetPosition({0, 0, 5});
        auto& wall = server.GetWorld().AddObject("Wall").AddComponent<BoxCollider>();
        wall.SetBox({0, 2, 8}, {10, 4, 1});
    }
    match.Frames(2);
    const auto hits = [&](PlayerRef player, float height) {
        std::vector<PastHit> found;
        Past::RaycastAll(*server.runner, player, {0, height, 0}, {0, 0, 2}, 20, found);
        std::string names;
        for (const PastHit& hit : found)
            names += hit.object->Name() + " ";
        const PastHit first = Past::Raycast(*server.runner, player, {0, height, 0}, {0, 0, 2}, 20);
        EXPECT_EQ(first.object, found.empty() ? nullptr : found[0].object);
        return names;
    };
    EXPECT_EQ(hits({2}, 1), "Figure Wall ");
    EXPECT_EQ(hits({2}, 1.95f), "Figure Head Wall ");
    EXPECT_EQ(hits({1}, 1), "Wall ") << "his own";
    EXPECT_EQ(hits({}, 1), "Figure Wall ");

    std::vector<PastHit> found;
    EXPECT_TRUE(Past::OverlapSphere(*server.runner, {2}, {0, 1, 6}, 1.6f, found));
    ASSERT_EQ(found.size(), 3u);
    EXPECT_EQ(found[0].root, &figure);
    EXPECT_NEAR(found[0].distance, 0.5f, 1e-4f);
    EXPECT_NEAR(found[2].distance, 1.5f, 1e-4f);

    figure.Find<Hitbox>()->SetEnabled(false);
    match.Frames(1);
    EXPECT_EQ(hits({}, 1), "Wall ");
}

} // namespace
