#pragma once

#include "engine/scene/Component.h"
#include "game/devtools/tabs/ILeaderboardService.h"
#include "game/devtools/tabs/IOptionsTabUIController.h"

namespace Engine {
class Sprite;
class Template;
} // namespace Engine

namespace Tovak {

class LeaderboardListing;

// The platform's leaderboard around the player. Nobody asks for its scores yet; whoever does hands them
// over with the two calls below.
class LeaderboardUIController : public Engine::Component, public IOptionsTabUIController
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnCreated() override;

    int Order() const override { return order; }
    void SetActive(bool value, bool isHub) override;
    void OnLocalUserScoreLoaded(const std::string& leaderboardName, const LeaderboardScore* scoreData);
    void OnScoresLoaded(const std::string& leaderBoardName, const std::vector<LeaderboardScore>& scores);

private:
    using Scores = std::vector<LeaderboardScore>;
    void EmptyRows();
    void Fill(const Scores& scores);
    std::shared_ptr<Engine::Sprite> NextBackground(const LeaderboardScore& score, size_t& turn) const;
    Engine::Routine UpdateRoutine(Scores scores);

    int order = 0;
    Engine::Ref<Engine::SceneObject> leaderboardUIParent, listingsParent, loadingLabel;
    int listingsCount = 7, localUserListingPosition = 3;
    std::shared_ptr<Engine::Template> listingPrefab;
    std::shared_ptr<Engine::Sprite> localUserSprite;
    std::vector<std::shared_ptr<Engine::Sprite>> listingSprites;

    std::vector<Engine::Ref<LeaderboardListing>> listings;
    Engine::RoutineHandle updateRoutine;
    bool isUpdating = false, userNamesFetched = false;
    int lastRequest = 0; // for names
    std::vector<LeaderboardUser> userProfiles;
    std::string localUserID;
};

} // namespace Tovak
