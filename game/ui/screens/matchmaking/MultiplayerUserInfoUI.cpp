/*
 * Fills a player's card with name, rank points and a team picture chosen from three sprites by the
 * player's relation to the viewer.
 */
#include "game/ui/screens/matchmaking/MultiplayerUserInfoUI.h"

#include "engine/content/Fields.h"
#include "engine/text/PlainText.h"
#include "engine/ui/Image.h"
#include "engine/ui/Sprite.h"
#include "game/ui/screens/matchmaking/RankPoints.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<MultiplayerUserInfoUI> registration("MultiplayerUserInfoUI");
}

void MultiplayerUserInfoUI::Describe(Engine::Fields& f)
{
    f("teamImage", teamImage)("usernameText", usernameText)("rankText", rankText);
    f("selfSprite", selfSprite)("allySprite", allySprite)("enemySprite", enemySprite);
}

void MultiplayerUserInfoUI::Init(const std::string& username, int rank, bool self, bool ally)
{
    usernameText->SetText(Engine::PlainText(username));
    ShowRankPoints(*rankText, rank);
    // self is tested first: a player with self and ally both true gets selfSprite, and enemySprite
    // is left for those who are neither.
    InitModeSprite(self ? selfSprite : ally ? allySprite : enemySprite);
}

void MultiplayerUserInfoUI::InitModeSprite(std::shared_ptr<Engine::Sprite> teamSprite)
{
    teamImage->SetSprite(std::move(teamSprite));
}

} // namespace Tovak
