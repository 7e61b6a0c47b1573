/*
 * Lets eight players fight over a slow and lossy line and measures how much state one of them
 * receives. Brawl steers everybody at random, refills ammunition and revives the dead, so that the
 * traffic doesn't dry up. The test runs it second by second and holds the average and the worst
 * second to a limit.
 */
#include "game/items/inventory/Inventory.h"
#include "game/multiplayer/avatar/body/NetworkPlayerAttackable.h"
#include "tests/game/multiplayer/fight/Fighters.h"

using namespace Tovak;
using namespace Tovak::Test;

namespace {

// Eight players who do nothing but fight.
class Brawl
{
public:
    explicit Brawl(const Loadout& loadout) : fight(8, loadout, {.delay = 6, .uneven = 2, .loss = 0.05f})
    {
        // Player n stands at 45n degrees on a circle of radius 7, so the eight start evenly
        // spread, player 2 at 90 degrees.
        for (uint32_t player = 1; player <= 8; ++player)
            fight.Place(player, FromEuler({0, static_cast<float>(player) * 45, 0}) * Forward * 7.0f);
    }

    void Frame()
    {
        for (uint32_t player = 1; player <= 8; ++player)
            Steer(fight.FingersOf(player).held, fight.Avatar(player).Position());
        if (++frames % 240 == 0) // in the place of pick-ups
            for (auto* inventory : fight.match.Server().All<Inventory>())
                inventory->AddBulletsToAll(1, false);
        const World::Inside inside(fight.match.Server().GetWorld());
        for (uint32_t player = 1; player <= 8; ++player)
            if (auto& avatar = fight.Avatar(player); avatar.Find<IAttackable>()->IsDead()) {
                // Counts the frames since death, so the respawn is started once, on the first of
                // them, and not again on each frame he lies dead.
                if (++dead[player] == 1)
                    avatar.Find<NetworkPlayerController>()->InitRespawnSequence(1, 1);
            } else
                dead[player] = 0;
        fight.match.Frames(1);
    }
    // A running total, so callers subtract an earlier reading. Ten states of 100 bytes count as
    // 1000 + 440 = 1440.
    uint64_t Received() const // bytes, with the headers that the internet and the line add to each state
    {
        const auto figures = fight.match.Player(1).runner->Figures();
        return figures.stateBytes + figures.states * 44;
    }

private:
    void Steer(NetworkInputContainer& held, Vec3 place)
    {
        if (chance.Unit() < 0.03f) // about the middle, where the others are
            held.moveVector =
                Normalized(Vec2(-place.x, -place.z) / 8.0f + Vec2(chance.Float(-1, 1), chance.Float(-1, 1)));
        held.attackVector = Vec2(0); // at whom he sees nearest
        held.SetAttack(chance.Unit() < 0.2f);
        if (chance.Unit() < 0.01f)
            held.SetWeaponButton(1);
        if (chance.Unit() < 0.02f)
            held.SetSkillButton(chance.Int(0, 2));
        held.SetDash(chance.Unit() < 0.005f);
    }

    Fighters fight;
    // Seeded alike for each brawl. All players draw from it in turn, so an added or removed draw
    // changes everything after it.
    Random chance{3};
    int frames = 0;
    std::map<uint32_t, int> dead;
};

class TrafficTest : public FightTest
{
};

TEST_F(TrafficTest, EightFightersFitAPhonesLine)
{
    constexpr int Seconds = 25;
    const Loadout loadouts[] = {
        {.weapons = {{Popgun, 0}}},
        {.weapons = {{ConfettiCannon, 0}}},
        {.weapons = {{ConfettiCannon, 0}}, .skills = {{Sweeper, 0}, {TinyFriend, 0}}},
    };
    for (const Loadout& loadout : loadouts) {
        SCOPED_TRACE(std::to_string(loadout.weapons[0].Guid) + " with " +
                     std::to_string(loadout.skills.size()) + " skills");
        Brawl brawl(loadout);
        // Two seconds pass unmeasured, so that the start of the match doesn't count.
        for (int frame = 0; frame < 120; ++frame)
            brawl.Frame();
        double worst = 0, sum = 0;
        for (int second = 0; second < Seconds; ++second) {
            const uint64_t before = brawl.Received();
            for (int frame = 0; frame < 60; ++frame)
                brawl.Frame();
            // 6000 bytes in a second make 48 kbit, the limit for the average.
            const double kbits = static_cast<double>(brawl.Received() - before) * 8 / 1000;
            worst = std::max(worst, kbits);
            sum += kbits;
        }
        EXPECT_LE(sum / Seconds, 48);
        EXPECT_LE(worst, 64);
    }
}

} // namespace
