/*
 * Loads the tops of the cached ladders and the player's own rows when the hub is entered, then
 * checks on a timer which ladders have passed their reset and reads those again. Answers land in
 * the RankData of their ladder, whose events are passed on through this service's own. Rewards
 * take a longer way: fetch, note in unconfirmed_, save, fetch again, delete at the backend, and
 * then into RankData as pending. OnCreated must fill cachedData before a save is loaded, since
 * unknown ladders are skipped.
 */
#include "game/multiplayer/search/RankService.h"

#include "backend/Client.h"
#include "engine/content/EnumNames.h"
#include "engine/content/Fields.h"
#include "engine/content/Json.h"
#include "engine/log/Log.h"
#include "game/core/IEventAggregator.h"
#include "game/core/time/Now.h"
#include "game/multiplayer/search/RankReports.h"
#include "game/online/BackendConnection.h"
#include "game/online/ISaveService.h"
#include "game/online/account/IAuthService.h"
#include "game/online/account/OnlineErrorCode.h"

#include <strings.h>

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<RankService> registration("RankService");

IAuthService& Account()
{
    return Service<IAuthService>();
}

// Ladder reads and reward fetches do nothing short of this state.
bool IsSignedInFully()
{
    return Account().GetAuthState() == AuthState::SIGNED_IN_FULL;
}

// A row is the player's own when its id matches; display names aren't compared.
RankEntryData MakeEntry(const Backend::LeaderboardRow& row, RankName rankName)
{
    return {row.displayName, rankName, row.value, row.position, row.playerId == Account().GetUserUID()};
}

// How the backend writes a reward.
struct RankRewardInterm
{
    std::string RankName;
    int Tier = 0;
    void Describe(Fields& f) { f("RankName", RankName)("Tier", Tier); }
};

// Gives nothing for unreadable text or an unknown ladder, so the caller leaves such an object out
// of what it found.
std::optional<RankReward> ReadReward(const std::string& text)
{
    RankRewardInterm read;
    if (!JsonRecord::Read(text, read)) {
        Log::Error("Unreadable rank reward: " + text);
        return std::nullopt;
    }
    // Case is ignored, so "mp_rank_1v1" from the backend still finds MP_RANK_1V1.
    for (const EnumName& entry : NamesOf<RankName>())
        if (strcasecmp(std::string(entry.name).c_str(), read.RankName.c_str()) == 0)
            return RankReward{read.Tier, static_cast<RankName>(entry.value)};
    return std::nullopt;
}

struct RankSave
{
    RankName rankName = {};
    // Tier 0 stands for nothing pending: WriteSave writes it for such a ladder, and OnLoad skips
    // it.
    RankReward pendingReward;
    void Describe(Fields& f) { f("rankName", rankName)("pendingReward", pendingReward); }
};

struct RankServiceSave
{
    std::vector<RankSave> rankSaves;
    std::vector<std::pair<std::string, RankReward>> unconfirmed;
    void Describe(Fields& f)
    {
        f("rankSaves", rankSaves);
        // An empty list is left out when writing. Reading must ask for it regardless, since the
        // list is still empty at that moment.
        if (f.IsReading() || !unconfirmed.empty())
            f("unconfirmed", unconfirmed);
    }
};

} // namespace

void RankService::Describe(Fields& f)
{
    f("rankEntriesCount", rankEntriesCount)("ranksToCache", ranksToCache);
    f("resetTimesUpdateInterval", resetTimesUpdateInterval)("rankTierRewards", rankTierRewards);
    f.Check(rankTierRewards != nullptr, "rankTierRewards", "the name of a RankTierRewards asset");
}

void RankService::OnCreated()
{
    for (const RankName rankName : ranksToCache) {
        const auto data = std::make_shared<RankData>(rankName, rankTierRewards);
        // This one makes the save dirty; the other three only pass the ladder's news on.
        data->OnModified.Add(this, [this](const RankData&) { SetDirty(); });
        data->OnRankInfoUpdated.Add(
            this, [this](RankName rank, const RankInfo& info) { rankInfoUpdated_(rank, info); });
        data->OnPlayerEntryUpdated.Add(
            this, [this](RankName rank, const RankEntryData& entry) { playerEntryUpdated_(rank, entry); });
        data->OnRankRewardUpdated.Add(this, [this](RankName rank, const std::optional<RankReward>& reward) {
            rankRewardsUpdated_(rank, reward);
        });
        cachedData.emplace(rankName, data);
    }
}

void RankService::OnStart()
{
    // OnLoad looks the ladders up in cachedData, so it has to be filled by now.
    Service<ISaveService>().Register(*this);
    auto& events = Service<IEventAggregator>();
    events.Subscribe<OnHubEnterEventArgs>(this);
    events.Subscribe<OnHubExitEventArgs>(this);
}

RankData* RankService::GetRankData(RankName rankName)
{
    const auto found = cachedData.find(rankName);
    return found == cachedData.end() ? nullptr : found->second.get();
}

// The ladders

void RankService::Handler(const void*, const OnHubEnterEventArgs&)
{
    for (const auto& [rankName, data] : cachedData) {
        // Holds the ladder's data by value, as the answer may come after this loop has ended. A
        // failed read keeps the old top.
        const auto keep = [data](const std::optional<RankInfo>& info) {
            if (info)
                data->SetInfo(*info);
        };
        FetchTopPage(rankName, keep);
        UpdateCurrentPlayerRankEntry(rankName, {});
    }
    GetRemoteRewards();
    // Stopped first, so that a second entry doesn't leave two timers running.
    timerRoutine_.Stop();
    timerRoutine_ = StartRoutine(UpdateResetTimes());
}

void RankService::Handler(const void*, const OnHubExitEventArgs&)
{
    timerRoutine_.Stop();
}

Routine RankService::UpdateResetTimes()
{
    for (;;) {
        // The wait comes first, as entering the hub has just asked for everything: at 60, the
        // first check is a minute later.
        co_await RealSeconds(resetTimesUpdateInterval);
        const DateTime now = Now();
        bool areAllRefreshed = true;
        for (const auto& [rankName, data] : cachedData) {
            // A ladder that was never read still has the default reset time and would look
            // overdue, hence the test of Info(). IsUpdating keeps a slow answer from being asked
            // for twice.
            if (data->Info() && now > data->LocalResetTime() && !data->IsUpdating)
                RefreshAfterReset(*data);
            rankTimerUpdated_(rankName, data->GetRemainingTimeSpan());
            areAllRefreshed &= data->IsPeddingRewardUpdate;
        }
        // Asks once all cached ladders wait for a reward: with two ladders and only one reset,
        // this half is false. Noted rewards are followed up in each round regardless, which also
        // retries a failed deletion.
        if (areAllRefreshed || !unconfirmed_.empty())
            GetRemoteRewards();
    }
}

void RankService::RefreshAfterReset(RankData& data)
{
    // The reward flag goes up even when the read failed. The reset time then stays in the past, so
    // the next round reads again.
    const auto finish = [&data](const std::optional<RankInfo>& info) {
        data.IsUpdating = false;
        data.IsPeddingRewardUpdate = true;
        if (info)
            data.SetInfo(*info);
    };
    // False when the player isn't fully signed in. finish is not called then, and a flag raised
    // anyway would bar this ladder from later refreshes.
    data.IsUpdating = FetchTopPage(data.RankName, finish);
    UpdateCurrentPlayerRankEntry(data.RankName, {});
}

bool RankService::FetchTopPage(RankName rankName,
                               std::function<void(const std::optional<RankInfo>&)> OnResult)
{
    if (!IsSignedInFully())
        return false;
    const auto answer = [rankName, OnResult](const Backend::Result& result,
                                             const Backend::Leaderboard& page) {
        if (!result.Succeeded()) {
            Log::Error("RANK ~ Fetch first player failed " + Written(result));
            return OnResult(std::nullopt);
        }
        RankInfo info{rankName, {}, {}};
        if (page.nextReset)
            info.ResetTime = DateTime::FromUnixSeconds(page.nextReset->time_since_epoch().count());
        for (const Backend::LeaderboardRow& row : page.rows)
            info.RankEntries.push_back(MakeEntry(row, rankName));
        OnResult(info);
    };
    // Starts at place 0, so a count of 100 covers places 0 to 99.
    BackendConnection::Client().Send(
        Backend::GetLeaderboardRequest{std::string(NameOf(rankName)), 0, rankEntriesCount},
        WhileAlive(*this, answer));
    return true;
}

// OnCompleted runs after the entry is set, whether the request succeeded or not, but not when the
// player isn't fully signed in.
void RankService::UpdateCurrentPlayerRankEntry(RankName rankName, std::function<void()> OnCompleted)
{
    if (!IsSignedInFully())
        return;
    const auto answer = [this, rankName, OnCompleted](const Backend::Result& result,
                                                      const Backend::Leaderboard& page) {
        // Stands for a player without a place. It is replaced only when the one row asked for
        // carries his id, so a failed request also puts -1 and -1 over an older entry.
        RankEntryData entry{Account().GetUserName(), rankName, -1, -1, true};
        if (result.Succeeded() && !page.rows.empty() && page.rows[0].playerId == Account().GetUserUID())
            entry = MakeEntry(page.rows[0], rankName);
        if (RankData* data = GetRankData(rankName))
            data->SetCurrentPlayerEntry(entry);
        if (OnCompleted)
            OnCompleted();
    };
    BackendConnection::Client().Send(
        Backend::GetLeaderboardAroundPlayerRequest{std::string(NameOf(rankName)), 1},
        WhileAlive(*this, answer));
}

// The tier rewards. What lies at the backend is deleted there before the player gets it, and noted in his
// save before that: should the answer be lost, and the game end, he still gets it.

void RankService::GetRemoteRewards()
{
    // Two fetches at once would find the same rewards, and give them twice.
    if (isFetchingRewards_ || !IsSignedInFully())
        return;
    isFetchingRewards_ = true;
    const auto answer = [this](const Backend::Result& result, const Backend::EntityObjects& answer) {
        // Lowered before the answer is handled: OnRewardObjects may start a deletion that raises
        // it again, and lowering it afterwards would let a second fetch in.
        isFetchingRewards_ = false;
        if (result.Succeeded())
            return OnRewardObjects(answer);
        Log::Error("Failed to fetch OBJECTS (Rewards) " + Written(result));
    };
    BackendConnection::Client().Send(Backend::GetObjectsRequest{Account().GetEntityKey()},
                                     WhileAlive(*this, answer));
}

// Works in rounds. Say {a} is found while nothing is noted: it is noted and saved, and the save's
// success fetches again. Now found equals the note, so a is deleted. If that deletion worked but
// its answer was lost, the next fetch lacks a while the note has it, and a is taken.
void RankService::OnRewardObjects(const Backend::EntityObjects& answer)
{
    ObjectRewards found, taken;
    for (const auto& [name, text] : answer.objects)
        if (const auto reward = ReadReward(text))
            found.emplace(name, *reward);
    if (found.empty() && unconfirmed_.empty())
        return;
    // An equal note isn't enough: unless the state is CLEAR it may not be saved yet, and the
    // deletion has to wait another round.
    if (found == unconfirmed_ && Status() == DirtyStatus::CLEAR)
        return DeleteRewardObjects();
    // The loop walks the old note while the new one is already in place. It tests the whole answer
    // and not found, so an object that is there but unreadable doesn't count as deleted.
    for (const auto& [name, reward] : std::exchange(unconfirmed_, found))
        if (!answer.objects.contains(name)) // deleted, though nobody heard it
            taken.emplace(name, reward);
    // Done before the save, so that one record holds both the pending reward and the note without
    // it.
    TakeRewards(taken);
    SetDirty();
    const auto saved = [this](SaveOperationResult result) {
        if (result == SaveOperationResult::SUCCESS && !unconfirmed_.empty())
            GetRemoteRewards();
    };
    Service<ISaveService>().Save(WhileAlive(*this, saved));
}

void RankService::DeleteRewardObjects()
{
    // The deletion shares the fetch's guard, so no reward answer can change unconfirmed_ between
    // listing the names and taking the rewards.
    isFetchingRewards_ = true;
    const auto deleted = [this](const Backend::Result& result) {
        isFetchingRewards_ = false;
        if (!result.Succeeded())
            return Log::Error("Failed to delete rewards! " + Written(result));
        TakeRewards(std::exchange(unconfirmed_, {}));
        SetDirty();
        Service<ISaveService>().Save();
    };
    std::vector<std::string> names;
    for (const auto& [name, reward] : unconfirmed_)
        names.push_back(name);
    BackendConnection::Client().Send(Backend::DeleteObjectsRequest{Account().GetEntityKey(), names},
                                     WhileAlive(*this, deleted));
}

void RankService::TakeRewards(const ObjectRewards& rewards)
{
    for (const auto& [name, reward] : rewards)
        if (RankData* data = GetRankData(reward.RankName))
            data->SetReward(reward, true);
}

std::shared_ptr<const TierRewardPairs> RankService::GetPeddingRewardsData(RankName rankName) const
{
    const auto data = cachedData.find(rankName);
    if (data == cachedData.end() || !data->second->PendingReward())
        return nullptr;
    // Points into the asset and shares its ownership, so the pair lives as long as the caller
    // keeps it. When no tier matches, Find gives null and so does this.
    return {rankTierRewards, rankTierRewards->Find(data->second->PendingReward()->Tier)};
}

void RankService::OnGrantedRewards(RankName rankName)
{
    RankData* data = GetRankData(rankName);
    if (!data)
        return;
    // Makes the save dirty through OnModified, so it has to come before Save.
    data->ClaimReward();
    Service<ISaveService>().Save();
}

// Touches none of this service's state, so the ladder needn't be cached.
void RankService::ReportRank(const std::string& backendId, int rankBonus, RankName rankName)
{
    RankReports::Add(backendId, rankBonus, rankName);
}

// The save

std::string RankService::WriteSave()
{
    RankServiceSave save;
    for (const auto& [rankName, data] : cachedData)
        save.rankSaves.push_back({rankName, data->PendingReward().value_or(RankReward())});
    save.unconfirmed.assign(unconfirmed_.begin(), unconfirmed_.end());
    return JsonRecord::Write(save);
}

// An empty save clears the noted rewards. Ladders that aren't cached are skipped, and the false
// keeps loading from making the save dirty.
void RankService::OnLoad(const std::string& saveData)
{
    RankServiceSave save;
    if (!saveData.empty())
        Read(saveData, save);
    unconfirmed_ = {save.unconfirmed.begin(), save.unconfirmed.end()};
    for (const RankSave& saved : save.rankSaves)
        if (RankData* data = GetRankData(saved.rankName); data && saved.pendingReward.Tier != 0)
            data->SetReward(saved.pendingReward, false);
}

} // namespace Tovak
