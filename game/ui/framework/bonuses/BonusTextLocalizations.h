#pragma once

#include "engine/content/Asset.h"
#include "engine/text/Localization.h"
#include "game/items/bonuses/BonusType.h"

#include <vector>

namespace Tovak {

// The phrase for each kind of bonus.
class BonusTextLocalizations : public Engine::Asset
{
public:
    void Describe(Engine::Fields& fields) override;
    // Empty for a kind without a phrase.
    std::string GetLocalizedBonusText(BonusType bonusType, float value) const;

private:
    struct BonusLocalization
    {
        Tovak::BonusType BonusType = Tovak::BonusType::NONE;
        Engine::LocalizedText LocalizedString; // {0} is the value in per cent, with its sign
        void Describe(Engine::Fields& fields);
    };
    std::vector<BonusLocalization> localizations;
};

} // namespace Tovak
