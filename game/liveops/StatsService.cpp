/*
 * Keeps the lifetime counters in one map, each with its count, its way of combining values and its
 * two events. Reports pass through Report, which filters them, lets Stat::Apply combine the value
 * and then tells the listeners. Loading uses the same Apply but skips the filter and the events,
 * so saved values merge by the same rules as fresh ones. The way of combining isn't saved, so the
 * constructor has to set it before anything is applied.
 */
#include "game/liveops/StatsService.h"

#include "engine/content/Json.h"
#include "game/campaign/ITutorialService.h"
#include "game/core/ServiceProvider.h"
#include "game/items/WeaponSubType.h"

#include <algorithm>
#include <array>
#include <limits>
#include <utility>

namespace Tovak {

namespace {

constexpr uint32_t Largest = std::numeric_limits<uint32_t>::max();

// WriteSave leaves these out, so their counts last only for the run.
constexpr std::array DontSaveKeys{StatKey::obsolete_1,         StatKey::obsolete_2,
                                  StatKey::obsolete_3,         StatKey::obsolete_4,
                                  StatKey::DISTANCE_TRAVELLED, StatKey::ONLINE_TRAVEL_DISTANCE};

// A key left at NONE means that such a kill isn't counted, because Report drops NONE.
struct KillKeys
{
    StatKey enemy = StatKey::NONE, boss = StatKey::NONE, player = StatKey::NONE;
};

KillKeys KillKeysOf(WeaponSubType weapon)
{
    switch (weapon) {
    case WeaponSubType::UNARMED:
        return {StatKey::UNARMED_KILL, StatKey::KILL_BOSS_UNARMED, StatKey::KILL_PLAYER_UNARMED};
    case WeaponSubType::MELEE:
        return {StatKey::MELEE_KILL, StatKey::KILL_BOSS_MELEE, StatKey::KILL_PLAYER_MELEE};
    case WeaponSubType::PISTOL:
        return {StatKey::PISTOL_KILL, StatKey::KILL_BOSS_PISTOL, StatKey::KILL_PLAYER_PISTOL};
    case WeaponSubType::RIFLE:
        return {StatKey::RIFLE_KILL, StatKey::KILL_BOSS_RIFLE, StatKey::KILL_PLAYER_RIFLE};
    case WeaponSubType::SHOTGUN:
        return {StatKey::SHOTGUN_KILL, StatKey::KILL_BOSS_SHOTGUN, StatKey::KILL_PLAYER_SHOTGUN};
    case WeaponSubType::ROCKET:
        return {StatKey::ROCKET_KILL, StatKey::KILL_BOSS_ROCKET, StatKey::KILL_PLAYER_ROCKET};
    case WeaponSubType::THROWABLE:
        return {StatKey::THROWABLE_KILL, StatKey::KILL_BOSS_THROWABLE, StatKey::KILL_PLAYER_THROWABLE};
    // An enemy and a player killed this way share one counter, and a boss has none.
    case WeaponSubType::DASH:
        return {StatKey::ROLL_KILL, StatKey::NONE, StatKey::ROLL_KILL};
    case WeaponSubType::TURRET: // enemies count as killed by what was thrown
        return {StatKey::THROWABLE_KILL, StatKey::KILL_BOSS_TURRET, StatKey::KILL_PLAYER_TURRET};
    case WeaponSubType::LOG:
    case WeaponSubType::NONE:
    case WeaponSubType::ANY:
        break;
    }
    return {};
}

} // namespace

StatsService::StatsService()
{
    // Entries that are created later get the default COUNT and add up, so a counter that works
    // otherwise must be named here.
    stats[StatKey::MAX_GAME_DURATION].Type = StatType::MAX;
    stats[StatKey::ONLINE_PLACEMENT].Type = StatType::MIN; // 0 is the first place
}

void StatsService::ResetAllStats()
{
    // The entries stay, with their types and listeners; only the values go. Clearing isSet lets
    // the next report to a MIN counter be taken as its first.
    for (auto& [key, stat] : stats) {
        stat.Count = 0;
        stat.isSet = false;
        stat.OnStatUpdated(key, 0);
        stat.OnStatUpdatedValue(key, 0);
    }
}

void StatsService::Report(StatKey key, uint32_t count, bool force)
{
    // Until the combat tutorial is passed, reports are dropped and not made up for later, unless
    // they are forced. NONE is dropped even then, which also keeps the Find below from returning
    // null.
    if (key == StatKey::NONE || (!force && !IsCounting()))
        return;
    // A listener may add further counters while it is told, and this reference still holds, since
    // a std::map doesn't move its entries.
    Stat& stat = *Find(key, true);
    const bool changed = stat.Apply(count);
    SetDirty();
    if (changed)
        stat.OnStatUpdated(key, stat.Count);
    // Missions look for good places, not only for better ones.
    if (changed || stat.Type == StatType::MIN)
        stat.OnStatUpdatedValue(key, count);
}

void StatsService::ReportWeaponTypeEnemyKill(WeaponSubType weaponType, uint32_t count)
{
    Report(KillKeysOf(weaponType).enemy, count);
}
void StatsService::ReportWeaponTypeBossKill(WeaponSubType weaponType, uint32_t count)
{
    Report(KillKeysOf(weaponType).boss, count);
}
void StatsService::ReportWeaponTypeOnlineKill(WeaponSubType weaponType, uint32_t count)
{
    Report(KillKeysOf(weaponType).player, count);
}

uint32_t StatsService::GetCount(StatKey key) const
{
    // Looks the key up without creating an entry, so a counter that was never touched reads as 0.
    // So does a MIN counter without a report, which looks like a first place.
    const auto found = stats.find(key);
    return found == stats.end() ? 0 : found->second.Count;
}

// Null for NONE, and for an unknown counter unless make is set. Otherwise the pointer stays good
// as long as the service, because entries are never erased.
StatsService::Changed* StatsService::TotalChanged(StatKey key, bool make)
{
    Stat* stat = Find(key, make);
    return stat ? &stat->OnStatUpdated : nullptr;
}

StatsService::Changed* StatsService::ValueChanged(StatKey key, bool make)
{
    Stat* stat = Find(key, make);
    return stat ? &stat->OnStatUpdatedValue : nullptr;
}

StatsService::Stat* StatsService::Find(StatKey key, bool make)
{
    if (key == StatKey::NONE)
        return nullptr;
    // A subscriber may come before the first report, so the entry is made with a count of 0.
    if (make)
        return &stats[key];
    const auto found = stats.find(key);
    return found == stats.end() ? nullptr : &found->second;
}

bool StatsService::IsCounting() const
{
    return Service<ITutorialService>().CombatTutorialPassed();
}

bool StatsService::Stat::Apply(uint32_t value)
{
    const uint32_t before = Count;
    // Marks the counter as set and learns in the same step whether it was set before.
    const bool isFirst = !std::exchange(isSet, true);
    switch (Type) {
    case StatType::COUNT:
        // Stops at the largest value instead of wrapping around. The room left is compared, since
        // the sum itself could overflow: with 5 left, adding 10 gives Largest.
        Count = value > Largest - Count ? Largest : Count + value;
        return true; // also for 0
    case StatType::MAX:
        Count = std::max(Count, value);
        break;
    case StatType::MIN:
        // The initial 0 must not take part in the comparison, or no place could ever beat it: a
        // first report of 3 gives 3, and a later 1 gives 1.
        Count = isFirst ? value : std::min(Count, value);
        // A first report of 0 counts as a change although the number stays the same.
        return isFirst || Count != before;
    }
    return Count != before;
}

std::string StatsService::WriteSave()
{
    StatsSave save;
    for (const auto& [key, stat] : stats) {
        const bool isUnset = stat.Type == StatType::MIN && !stat.isSet; // 0 would be a first place
        if (isUnset || std::find(DontSaveKeys.begin(), DontSaveKeys.end(), key) != DontSaveKeys.end())
            continue;
        // The enum's numbers are what the save holds, so renumbering StatKey would hand old counts
        // to other counters.
        save.statKeys.push_back(static_cast<int>(key));
        save.statCounts.push_back(stat.Count);
    }
    return Engine::JsonRecord::Write(save);
}

// Adds to what this run has counted already, and tells nobody.
void StatsService::OnLoad(const std::string& saveData)
{
    if (saveData.empty())
        return;
    StatsSave save;
    Read(saveData, save);
    // Checked before anything is applied, so a record with uneven lists changes no counter.
    if (save.statKeys.size() != save.statCounts.size())
        throw std::runtime_error("the statistics' record has keys without counts");
    for (size_t i = 0; i < save.statKeys.size(); ++i)
        if (Stat* stat = Find(static_cast<StatKey>(save.statKeys[i]), true))
            stat->Apply(save.statCounts[i]);
}

void StatsService::StatsSave::Describe(Engine::Fields& f)
{
    f("statKeys", statKeys)("statCounts", statCounts);
}

} // namespace Tovak
