/*
 * Turns a kind of bonus and its value into a phrase, by searching the list that content supplies.
 */
#include "game/ui/framework/bonuses/BonusTextLocalizations.h"

#include "engine/content/Fields.h"
#include "engine/text/LocalizedNumber.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<BonusTextLocalizations> registration("BonusTextLocalizations");
}

void BonusTextLocalizations::Describe(Engine::Fields& f)
{
    f("localizations", localizations);
}

void BonusTextLocalizations::BonusLocalization::Describe(Engine::Fields& f)
{
    f("BonusType", BonusType)("LocalizedString", LocalizedString);
}

std::string BonusTextLocalizations::GetLocalizedBonusText(BonusType bonusType, float value) const
{
    // The first entry wins if a kind is listed twice.
    const auto found = std::find_if(localizations.begin(), localizations.end(),
                                    [&](const auto& entry) { return entry.BonusType == bonusType; });
    // Values are fractions: 0.25 goes into the phrase as 25. The format has separate parts for
    // positive, negative and zero.
    return found == localizations.end()
               ? std::string()
               : found->LocalizedString.Get({Engine::LocalizedNumber(value * 100, "+#.##;-#.##;0")});
}

} // namespace Tovak
