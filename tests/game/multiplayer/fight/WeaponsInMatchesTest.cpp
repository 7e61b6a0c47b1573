/*
 * Fires every weapon of the database once in a match of its own and checks the answer on the
 * shooter's phone, then the harm on the server. The hits are read from the victim's buffer and
 * compared with the damage range of the same weapon at the same level. At the end all peers must
 * agree on his hit points.
 */
#include "game/items/data/WeaponData.h"
#include "game/items/data/WeaponDataDatabase.h"
#include "game/items/inventory/Inventory.h"
#include "game/items/owned/Weapon.h"
#include "game/items/weapons/LiveWeaponRecord.h"
#include "game/multiplayer/avatar/body/NetworkPlayerAttackable.h"
#include "game/multiplayer/avatar/weapons/ProjectileManager.h"
#include "tests/game/multiplayer/fight/Fighters.h"

using namespace Tovak;
using namespace Tovak::Test;

namespace {

class WeaponsInMatchesTest : public FightTest
{
};

std::vector<NetworkPlayerAttackable::HitData> HitsOf(const SceneObject& avatar)
{
    const auto& attackable = *avatar.Find<NetworkPlayerAttackable>();
    std::vector<NetworkPlayerAttackable::HitData> hits;
    // Only the first hitsCount entries are read; the buffer may hold more than has been written.
    for (size_t i = 0; i < attackable.hitsCount; ++i)
        hits.push_back(attackable.hitDataBuffer[i]);
    return hits;
}

TEST_F(WeaponsInMatchesTest, EachOneAnswersAtOnceAndHarmsAsInTheCampaign)
{
    for (const auto& data : Content::Get<WeaponDataDatabase>("WeaponsDB")->weapons) {
        SCOPED_TRACE(data->Name());
        Fighters fight(3, {.weapons = {{data->guid, 3}}});
        const bool isRanged = data->weaponType == WeaponType::RANGED;
        fight.Place(1, Vec3(0));
        // Well within reach: a weapon with a range of 10 gets its target at 7.
        fight.Place(2, {0, 0, data->range * 0.7f}, -Forward);
        fight.Place(3, {20, 0, 0});
        fight.FingersOf(1).held.SetWeaponButton(1);
        fight.match.Frames(30);

        fight.FingersOf(1).Attack({0, 1});
        fight.match.Frames(1);
        const auto& own = *fight.OwnAvatar(1).Find<NetworkAttackController>();
        EXPECT_TRUE(isRanged ? own.IsAttackingRangedNow() : own.IsAttackingNow());

        ASSERT_TRUE(fight.Until([&] { return !HitsOf(fight.Avatar(2)).empty(); }, 120));
        // Gives further projectiles of the same attack time to land before the hits are counted.
        fight.match.Frames(60);
        const auto hits = HitsOf(fight.Avatar(2));
        // A weapon that lists no projectiles may still hit once.
        EXPECT_LE(hits.size(), static_cast<size_t>(std::max(1, data->projectilesPerAttack)));
        const IntRange range = Weapon(data, 3).GetDamageRange();
        for (const auto& hit : hits) {
            EXPECT_GE(hit.Damage, range[0]);
            EXPECT_LE(hit.Damage, range[1]);
            EXPECT_EQ(hit.killerRef.value, 1u);
            EXPECT_EQ(hit.WeaponTypeByte, static_cast<uint32_t>(data->SubType));
        }
        for (const Match::Peer* peer : fight.match.Peers())
            EXPECT_EQ(fight.Avatar(*peer, 2).Find<IAttackable>()->HitPoints(), fight.HitPoints(2));
    }
}

} // namespace
