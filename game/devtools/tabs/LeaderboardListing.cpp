#include "game/devtools/tabs/LeaderboardListing.h"

#include "engine/content/Fields.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"
#include "game/devtools/tabs/ILeaderboardService.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<LeaderboardListing> registration("LeaderboardListing");
}

void LeaderboardListing::Describe(Fields& f)
{
    f("rankText", rankText)("scoreText", scoreText)("nameText", nameText)("backgroundImage", backgroundImage);
}

void LeaderboardListing::Init(const LeaderboardScore* scoreData, const std::string& displayName,
                              std::shared_ptr<Sprite> sprite)
{
    const bool isShown = scoreData && sprite && scoreData->rank != -1;
    Object().SetActive(isShown);
    if (!isShown)
        return;
    rankText->SetText(std::to_string(scoreData->rank) + ".  " + displayName);
    scoreText->SetText(scoreData->formattedValue);
    backgroundImage->SetSprite(std::move(sprite));
}

} // namespace Tovak
