#pragma once

#include "game/items/bonuses/BonusContainer.h"
#include "game/items/owned/Item.h"

namespace Tovak {

class SkinBonusData;
class SkinData;

// A costume or hat with the bonus that it carries.
class Skin : public Item
{
public:
    // A new one: its bonus is the default one, and locked.
    Skin(std::shared_ptr<Tovak::SkinData> skinData, int level);
    Skin(std::shared_ptr<Tovak::SkinData> skinData, int level, std::shared_ptr<SkinBonusData> skinBonusData);

    std::shared_ptr<Tovak::SkinData> SkinData;
    std::shared_ptr<SkinBonusData> SkinBonus;
    bool IsBonusUnlocked = false;
    Engine::Event<> OnBonusReroll;

    // Unlocks the bonus and draws it anew. The caller has taken the gems.
    void OnRerollBonus();
    BonusContainer GetBonus(bool isSet) const; // nothing while it is locked
};

} // namespace Tovak
