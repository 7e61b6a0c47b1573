#include "game/devtools/tabs/LeaderboardUIController.h"

#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/log/Log.h"
#include "engine/scene/World.h"
#include "engine/ui/Sprite.h"
#include "game/core/ServiceProvider.h"
#include "game/devtools/tabs/LeaderboardListing.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<LeaderboardUIController> registration("LeaderboardUIController");
}

void LeaderboardUIController::Describe(Fields& f)
{
    f("order", order)("leaderboardUIParent", leaderboardUIParent)("listingsParent", listingsParent);
    f("loadingLabel", loadingLabel)("listingsCount", listingsCount)("listingPrefab", listingPrefab);
    f("localUserListingPosition", localUserListingPosition)("localUserSprite", localUserSprite);
    f("listingSprites", listingSprites);
    f.Check(!listingSprites.empty(), "listingSprites", "at least one sprite");
}

void LeaderboardUIController::OnCreated()
{
    for (int i = 0; i < listingsCount; ++i)
        listings.emplace_back(*listingPrefab->Instantiate(listingsParent.Get()).Find<LeaderboardListing>());
    EmptyRows();
}

void LeaderboardUIController::EmptyRows()
{
    for (const auto& listing : listings)
        listing->Init(nullptr, "", nullptr);
}

void LeaderboardUIController::SetActive(bool value, bool)
{
    leaderboardUIParent->SetActive(value);
    if (!value)
        return;
    loadingLabel->SetActive(false);
    Log::Info("~~~~~~~~~~ Leaderboard Enabled! ~~~~~~~~~~~~~~~~~~");
    EmptyRows();
    Log::Info("Can't load scores, Game services are either not Initialized!");
}

void LeaderboardUIController::OnLocalUserScoreLoaded(const std::string& leaderboardName,
                                                     const LeaderboardScore* own)
{
    int firstRank = 1;
    if (own) {
        if (own->rank > 7)
            firstRank = own->rank - localUserListingPosition;
        Log::Info("~~~~~~~~~~ local user data loaded! ~~~~~~~~~~~~~~~~~~");
        Log::Info(std::to_string(own->rank) + " " + std::to_string(firstRank));
        Log::Info(std::to_string(own->rank) + " " + own->userId + " " + std::to_string(own->value));
    } else
        Log::Info("Curent user is not registered in database?!");
    std::function<void(const std::string&, const Scores&)> show =
        [self = Ref<LeaderboardUIController>(*this)](const std::string& name, const Scores& scores) {
            if (self)
                self->OnScoresLoaded(name, scores);
        };
    auto* platform = ServiceProvider::FindService<ILeaderboardService>();
    if (platform &&
        platform->LoadScores(leaderboardName, firstRank, listingsCount, LeaderboardTimeScope::ALL_TIME,
                             LeaderboardUserScope::GLOBAL, std::move(show), {}))
        return;
    EmptyRows();
    Log::Info("Can't load scores, Game services are either not Initialized or user is not logged in!");
}

void LeaderboardUIController::OnScoresLoaded(const std::string&, const Scores& scores)
{
    Log::Info("~~~~~~~~~~ scores loaded! ~~~~~~~~~~~~~~~~~~" + std::to_string(scores.size()));
    if (isUpdating) {
        Log::Info("Stop previous update routine!");
        updateRoutine.Stop();
    }
    isUpdating = true;
    updateRoutine = StartRoutine(UpdateRoutine(scores));
}

Routine LeaderboardUIController::UpdateRoutine(Scores scores)
{
    userNamesFetched = false;
    std::vector<std::string> users;
    for (const LeaderboardScore& score : scores)
        users.push_back(score.userId);
    Log::Info("Fetrching user profiles!");
    std::function<void(const std::vector<LeaderboardUser>&)> keep =
        [self = Ref<LeaderboardUIController>(*this),
         request = ++lastRequest](const std::vector<LeaderboardUser>& profiles) {
            if (self && self->lastRequest == request) { // a late answer names the players of other rows
                self->userProfiles = profiles;
                self->userNamesFetched = true;
            }
        };
    Service<ILeaderboardService>().GetDisplayNames(std::move(keep), users);
    while (!userNamesFetched)
        co_await NextFrame();
    loadingLabel->SetActive(false);
    Fill(scores);
    isUpdating = false;
}

void LeaderboardUIController::Fill(const Scores& scores)
{
    size_t turn = 0;
    for (size_t i = 0; i < listings.size(); ++i)
        if (i < scores.size() && i < userProfiles.size()) {
            const LeaderboardScore& score = scores[i];
            Log::Info(score.userId + " rank: " + std::to_string(score.rank) +
                      "  score: " + std::to_string(score.value));
            listings[i]->Init(&score, userProfiles[i].displayName, NextBackground(score, turn));
        } else {
            Log::Info("Disabling at index -> " + std::to_string(i));
            listings[i]->Init(nullptr, "", nullptr);
        }
}

// The player's own row stands out, and the others take turns.
std::shared_ptr<Sprite> LeaderboardUIController::NextBackground(const LeaderboardScore& score,
                                                                size_t& turn) const
{
    if (score.userId != localUserID)
        return listingSprites[turn++ % listingSprites.size()];
    turn = 0;
    return localUserSprite;
}

} // namespace Tovak
