/*
 * Fills one row with icon, word and value. Init() finds the word by the icon's name and sets all
 * the parts anew, so a row can be used again.
 */
#include "game/ui/framework/bonuses/BonusItemUI.h"

#include "engine/content/Fields.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/Sprite.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<BonusItemUI> registration("BonusItemUI");
}

void BonusItemUI::Describe(Engine::Fields& f)
{
    f("bonusIcon", bonusIcon)("bonusText", bonusText)("wordText", wordText)("words", words);
}

void BonusItemUI::Init(std::shared_ptr<Engine::Sprite> icon, std::string bonus, Engine::Color color)
{
    const auto word = std::find_if(words.begin(), words.end(), [&icon](const auto& entry) {
        return icon && entry.first == icon->Name();
    });
    // Without a match an empty text replaces the word of an earlier call.
    wordText->SetText(word == words.end() ? Engine::LocalizedText() : word->second);
    // Moved only now, because the search above still reads `icon`.
    bonusIcon->SetSprite(std::move(icon));
    bonusText->SetText(std::move(bonus));
    bonusText->SetColor(color);
}

} // namespace Tovak
