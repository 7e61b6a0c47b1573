/*
 * Shows a hero's bonus with the level it needs and whether that level is reached. Init() keeps a
 * copy of the bonus that later calls of Refresh() use, so it must come first.
 */
#include "game/ui/framework/bonuses/BonusHeroUIElement.h"

#include "engine/content/Fields.h"
#include "engine/ui/Label.h"
#include "game/ui/framework/bonuses/BonusTextLocalizations.h"
#include "game/ui/framework/layout/AvailabilityManager.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<BonusHeroUIElement> registration("BonusHeroUIElement");
}

void BonusHeroUIElement::Describe(Engine::Fields& f)
{
    f("levelRequirmentText", levelRequirmentText)("bonusText", bonusText);
    f("levelLocalizedString", levelLocalizedString)("bonusLocalizer", bonusLocalizer);
    f("availabilityManager", availabilityManager);
}

void BonusHeroUIElement::Init(const HeroData::HeroBonus& newBonus, int level)
{
    bonus = newBonus;
    Refresh(level);
}

void BonusHeroUIElement::Refresh(int level)
{
    // Levels count from 0 in the data but from 1 on screen: 4 is shown as 5.
    levelRequirmentText->SetText(levelLocalizedString.Get({bonus.RequireLevel + 1}) + "~");
    bonusText->SetText(bonusLocalizer->GetLocalizedBonusText(bonus.BonusType, bonus.BonusValue));
    // Reaching the level exactly is enough.
    availabilityManager->SetAvailable(level >= bonus.RequireLevel);
}

} // namespace Tovak
