#pragma once

#include "engine/scene/Component.h"
#include "engine/text/Localization.h"
#include "game/multiplayer/rules/GameModeType.h"

#include <cstdint>

namespace Engine {
class FeedbackSequence;
class Label;
} // namespace Engine

namespace Tovak {

// The score of a match: one counter, or one for each of two teams, as its mode needs.
class MatchScoreUI : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;

    void ShowMPPoints(bool show); // by the current mode, from 0
    void UpdateMPCounters(uint16_t points, bool isOurTeam);

private:
    Engine::Ref<Engine::SceneObject> labelTeamA, labelTeamB; // ours and theirs
    Engine::Ref<Engine::Label> killPointCountTeamA, killPointCountTeamB;
    Engine::Ref<Engine::Label> rivalText; // his name, in a duel
    Engine::Ref<Engine::FeedbackSequence> counterTeamAFeedbacks, counterTeamBFeedbacks;
    Engine::Ref<Engine::Label> labelSingle, counterSingle;
    Engine::Ref<Engine::FeedbackSequence> counterSingleFeedbacks;
    Engine::LocalizedText aliveLocalizedString, pointsLocalizedString;
    GameModeType gameModeType = GameModeType::FREE_FOR_ALL;
};

} // namespace Tovak
