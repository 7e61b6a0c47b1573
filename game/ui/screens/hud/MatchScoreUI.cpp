/*
 * Shows the score of a match in the form its mode needs. ShowMPPoints reads the mode, remembers it
 * and lays out the matching labels from 0; UpdateMPCounters later uses the remembered mode to
 * choose the counter that a new number belongs to. Hence the layout comes before the updates.
 */
#include "game/ui/screens/hud/MatchScoreUI.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/text/PlainText.h"
#include "engine/ui/Label.h"
#include "game/core/ServiceProvider.h"
#include "game/multiplayer/rules/GameModeConfig.h"
#include "game/multiplayer/rules/IMatchFeed.h"
#include "game/multiplayer/session/MultiplayerManager.h"
#include "game/ui/framework/Utils.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<MatchScoreUI> registration("MatchScoreUI");

// Both the layout and the updates ask this, so a new mode with two sides is added here once for
// both.
bool IsOfTwoTeams(GameModeType type)
{
    return type == GameModeType::ONE_V_ONE || type == GameModeType::THREE_V_THREE;
}

void Count(const Ref<Label>& counter, const Ref<FeedbackSequence>& feedbacks, uint16_t points)
{
    counter->SetText(std::to_string(points));
    Utils::PlayInRealTime(feedbacks);
}

} // namespace

void MatchScoreUI::Describe(Fields& f)
{
    f("labelTeamA", labelTeamA)("labelTeamB", labelTeamB);
    f("killPointCountTeamA", killPointCountTeamA)("killPointCountTeamB", killPointCountTeamB);
    f("rivalText", rivalText);
    f("counterTeamAFeedbacks", counterTeamAFeedbacks)("counterTeamBFeedbacks", counterTeamBFeedbacks);
    f("labelSingle", labelSingle)("counterSingle", counterSingle);
    f("counterSingleFeedbacks", counterSingleFeedbacks);
    f("aliveLocalizedString", aliveLocalizedString)("pointsLocalizedString", pointsLocalizedString);
}

void MatchScoreUI::ShowMPPoints(bool show)
{
    // Start from nothing, so that neither the labels of another mode nor the name of an earlier
    // rival remain.
    labelTeamA->SetActive(false);
    labelTeamB->SetActive(false);
    labelSingle->Object().SetActive(false);
    rivalText->SetText("");
    if (!show)
        return;
    const auto& mode = MultiplayerManager::Instance()->CurrentGameModeConfig;
    // Without a config the mode is NONE: no label is turned on, and UpdateMPCounters then ignores
    // its calls.
    gameModeType = mode ? mode->GameModeType : GameModeType::NONE;
    if (IsOfTwoTeams(gameModeType)) {
        labelTeamA->SetActive(true);
        labelTeamB->SetActive(true);
        killPointCountTeamA->SetText("0");
        killPointCountTeamB->SetText("0");
        // The rival's name is wanted only in ONE_V_ONE and only if a match feed exists; otherwise
        // the text stays empty.
        const auto* match = ServiceProvider::FindService<IMatchFeed>();
        if (match && gameModeType == GameModeType::ONE_V_ONE)
            rivalText->SetText(PlainText(match->RivalName()));
    } else if (gameModeType == GameModeType::FREE_FOR_ALL || gameModeType == GameModeType::SURVIVAL) {
        labelSingle->Object().SetActive(true);
        labelSingle->SetText(gameModeType == GameModeType::SURVIVAL ? aliveLocalizedString
                                                                    : pointsLocalizedString);
        counterSingle->SetText("0");
    }
}

void MatchScoreUI::UpdateMPCounters(uint16_t points, bool isOurTeam)
{
    // The number replaces the old one and is not added to it. With a single counter the modes
    // differ: 5 points with isOurTeam false are written in SURVIVAL but dropped in FREE_FOR_ALL,
    // where the counter is for our own points only.
    if (IsOfTwoTeams(gameModeType)) {
        if (isOurTeam)
            Count(killPointCountTeamA, counterTeamAFeedbacks, points);
        else
            Count(killPointCountTeamB, counterTeamBFeedbacks, points);
    } else if (gameModeType == GameModeType::SURVIVAL ||
               (gameModeType == GameModeType::FREE_FOR_ALL && isOurTeam))
        Count(counterSingle, counterSingleFeedbacks, points);
}

} // namespace Tovak
