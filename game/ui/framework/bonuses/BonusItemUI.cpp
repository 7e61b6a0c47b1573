#include "game/ui/framework/bonuses/BonusItemUI.h"

#include "engine/content/Fields.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<BonusItemUI> registration("BonusItemUI");
}

void BonusItemUI::Describe(Engine::Fields& f)
{
    f("bonusIcon", bonusIcon)("bonusText", bonusText);
}

void BonusItemUI::Init(std::shared_ptr<Engine::Sprite> icon, std::string bonus, Engine::Color color)
{
    bonusIcon->SetSprite(std::move(icon));
    bonusText->SetText(std::move(bonus));
    bonusText->SetColor(color);
}

} // namespace Tovak
