/*
 * Builds a running match for the fight tests: a server and phones, each with its own world, joined
 * by a line that is bad unless a test asks for another. Fighters spawns one avatar for each player
 * on the server, has the phones bring the loadout and activates everybody, so a test can start
 * pressing at once. Presses go through the Fingers of a phone and reach the server as network
 * input, while Place acts on the server directly. FightTest loads the content once for a whole
 * suite, before the first Fighters is built.
 */
#pragma once

#include "engine/content/Content.h"
#include "engine/physics/Collider.h"
#include "engine/text/Localization.h"
#include "game/combat/IAttackable.h"
#include "game/core/ServiceProvider.h"
#include "game/core/stats/IStatsService.h"
#include "game/multiplayer/avatar/body/NetworkInputContainer.h"
#include "game/multiplayer/avatar/body/NetworkMovementController.h"
#include "game/multiplayer/avatar/body/NetworkPlayerController.h"
#include "game/multiplayer/avatar/weapons/NetworkAttackController.h"
#include "game/multiplayer/host/MatchStage.h"
#include "tests/common/SourceFolder.h"
#include "tests/engine/Match.h"
#include "tests/game/multiplayer/OwnLoadout.h"

#include <gtest/gtest.h>

namespace Tovak::Test {

using namespace Engine;

// What players carry, by its number.
constexpr uint16_t Slugger = 1001, Popgun = 1007, StaplePistol = 1008, PeaShooter = 1013,
                   ConfettiCannon = 1020, MailTube = 1026;
constexpr uint16_t HotFrag = 3001, Sweeper = 3002, Barrier = 3006, TinyFriend = 3009;

// What a player's fingers do. Presses last for one tick.
class Fingers : public Component
{
public:
    explicit Fingers(Runner& runner) : runner(runner) {}
    void OnCreated() override
    {
        runner->InputWanted.Add(this, [this](NetworkInput& input) {
            // The buttons are cleared after they have been handed over, so a press goes out with
            // one tick. The sticks stay as they are until a test moves them.
            input.Set(held);
            if (!keepsPressing)
                held.buttonsInput = 0;
        });
    }
    // Leaves the other buttons alone, so a roll or a skill set before it goes out in the same
    // tick.
    void Attack(Vec2 stick)
    {
        held.attackVector = stick;
        held.SetAttack(true);
    }
    NetworkInputContainer held;
    bool keepsPressing = false;

private:
    Ref<Runner> runner;
};

// What a phone has counted.
struct Counters : IStatsService
{
    std::map<StatKey, uint32_t> counts;
    void ResetAllStats() override {}
    void Report(StatKey key, uint32_t count, bool) override { counts[key] += count; }
    void ReportWeaponTypeEnemyKill(WeaponSubType, uint32_t) override {}
    void ReportWeaponTypeBossKill(WeaponSubType, uint32_t) override {}
    void ReportWeaponTypeOnlineKill(WeaponSubType, uint32_t) override {}
    // Looks without inserting: a key that was never reported reads as 0.
    uint32_t GetCount(StatKey key) const override { return counts.contains(key) ? counts.at(key) : 0; }
    Changed* TotalChanged(StatKey, bool) override { return nullptr; }
    Changed* ValueChanged(StatKey, bool) override { return nullptr; }
};

constexpr LineQuality BadLine{.delay = 3, .uneven = 1, .loss = 0.02f}; // frames: 50 ms

// Players with the real content's weapons on an empty plain, on a server and on phones of their own. North is
// where the stick points when it is pushed up.
class Fighters
{
public:
    Fighters(int players, Loadout loadout, LineQuality line = BadLine)
        : match(players, line, [](Match::Peer& peer) {
              World& world = peer.GetWorld();
              world.AddObject("Stage").AddComponent<MatchStage>();
              // Each peer gets counters of its own, so what one phone counts doesn't mix with
              // another's.
              ServiceProvider::AddOrReplaceService<IStatsService>(std::make_shared<Counters>());
              {
                  const World::Building building(world);
                  // 2 high and centred at -1, the box has its top at 0, the height at which the
                  // tests place their players.
                  world.AddObject("Ground").AddComponent<BoxCollider>().SetBox({0, -1, 0}, {200, 2, 200});
              }
              world.AddObject("Fingers").AddComponent<Fingers>(*peer.runner);
          })
    {
        const World::Inside inside(match.Server().GetWorld());
        for (const PlayerRef player : match.Server().runner->Players()) {
            NetworkObject& avatar = match.Server().Spawn("Avatar", player);
            avatar.Find<NetworkPlayerController>()->Setup(player, static_cast<uint8_t>(player.value));
        }
        // The avatars need some frames to appear on the phones before a loadout can be brought
        // there.
        match.Frames(20);
        if (loadout.weapons.empty())
            loadout.weapons = {{Popgun, 3}};
        // The loadout starts out on the phones and has to travel to the server, hence the frames
        // before anybody is activated.
        for (const Match::Peer* phone : match.Players())
            BringLoadout(phone->GetWorld(), loadout);
        match.Frames(20);
        // Activated on the server alone; the phones learn of it during the 40 frames below.
        for (auto* avatar : match.Server().All<NetworkPlayerController>())
            avatar->Activate(true);
        match.Frames(40);
    }

    // Of this player, as that peer has it.
    SceneObject& Avatar(const Match::Peer& peer, uint32_t player) const
    {
        // Told apart by whose input moves the avatar, since each peer has the avatars of all
        // players.
        for (auto* avatar : peer.All<NetworkPlayerController>())
            if (avatar->GetNetworkObject().InputAuthority().value == player)
                return avatar->Object();
        throw std::runtime_error("player " + std::to_string(player) + " has no avatar");
    }
    // Without a peer it is the server's avatar, the one that decides. OwnAvatar gives the phone's
    // copy of the same player instead.
    SceneObject& Avatar(uint32_t player) const { return Avatar(match.Server(), player); }
    Match::Peer& Phone(uint32_t player) const
    {
        for (Match::Peer* peer : match.Players())
            if (peer->runner->LocalPlayer().value == player)
                return *peer;
        throw std::runtime_error("player " + std::to_string(player) + " is not here");
    }
    SceneObject& OwnAvatar(uint32_t player) const { return Avatar(Phone(player), player); }
    Fingers& FingersOf(uint32_t player) const { return Phone(player).Only<Fingers>(); }
    // Moves him on the server only. The phones find out over the line, so let some frames pass
    // before relying on what they show.
    void Place(uint32_t player, Vec3 position, Vec3 ahead = Forward)
    {
        const World::Inside inside(match.Server().GetWorld());
        auto& movement = *Avatar(player).Find<NetworkMovementController>();
        movement.SetLookRotation(LookRotation(ahead));
        movement.Teleport(position);
    }
    int HitPoints(uint32_t player) const { return Avatar(player).Find<IAttackable>()->HitPoints(); }
    // False when it hasn't come true after so many frames.
    template <class Condition> bool Until(Condition condition, int frames = 300)
    {
        // The condition is asked before each frame and once more at the end, so one that holds
        // already costs no frame. It is asked again after it has come true and should therefore
        // change nothing.
        for (; frames > 0 && !condition(); --frames)
            match.Frames(1);
        return condition();
    }

    Match match;
};

// The game's own content, for all tests of a suite.
class FightTest : public testing::Test
{
protected:
    // As it is noexcept, content that fails to load with an exception ends the program at once
    // instead of letting every test fail for want of it.
    static void SetUpTestSuite() noexcept
    {
        Localization::Load(SourceFolder() + "/content/texts");
        Content::Load(SourceFolder() + "/content");
    }
    static void TearDownTestSuite() { Content::Unload(); }
};

} // namespace Tovak::Test
