/*
 * An end condition that is never reached, for matches that must not end by it, and that leaves
 * player results as they are.
 */
#include "game/multiplayer/rules/MatchResult.h"
#include "game/multiplayer/rules/conditions/EndGameCondition.h"

namespace Tovak {

namespace {

// Never ends anything.
class LastTeamStandingEndGameCondition : public EndGameCondition
{
public:
    bool IsReached() const override { return false; }
    // Returns a copy of the data.
    PlayerResultData GetPlayerResultData(PlayerResultData& data) override { return data; }
};

const Engine::RegisterAsset<LastTeamStandingEndGameCondition>
    registration("LastTeamStandingEndGameCondition");

} // namespace

} // namespace Tovak
