#include "game/ui/screens/ranking/RankingItemUI.h"

#include "engine/content/Fields.h"
#include "engine/text/PlainText.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

#include <algorithm>

namespace Tovak {

namespace {
const Engine::RegisterComponent<RankingItemUI> registration("RankingItemUI");
}

void RankingItemUI::BackgroundPair::Describe(Engine::Fields& f)
{
    f("rankName", rankName)("sprite", sprite);
}

void RankingItemUI::Describe(Engine::Fields& f)
{
    f("bgImage", bgImage)("positionText", positionText)("usernameText", usernameText)("rankText", rankText);
    f("currentPlayerBgSprite", currentPlayerBgSprite)("backgroundPairs", backgroundPairs);
}

void RankingItemUI::Init(const RankEntryData& rankEntryData)
{
    const auto background =
        std::ranges::find(backgroundPairs, rankEntryData.RankName, &BackgroundPair::rankName);
    if (rankEntryData.IsCurrentPlayer)
        bgImage->SetSprite(currentPlayerBgSprite);
    else if (background != backgroundPairs.end())
        bgImage->SetSprite(background->sprite);

    const bool isUnread = rankEntryData.Position == 0 && rankEntryData.Value == 0;
    const bool isOnLadder = !isUnread && rankEntryData.Position >= 0;
    positionText->SetText(isOnLadder ? std::to_string(rankEntryData.Position + 1) + "." : "-");
    rankText->SetText(isOnLadder ? std::to_string(rankEntryData.Value) : "-");
    usernameText->SetText(Engine::PlainText(rankEntryData.DisplayName));
}

} // namespace Tovak
