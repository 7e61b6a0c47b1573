#pragma once

#include "game/items/bonuses/IBonusManager.h"

namespace Tovak {

// What all bonus managers do alike. They differ in where they keep what each source gives.
class SummedBonuses : public IBonusManager
{
public:
    float GetBonus(BonusType bonusType) const override;
    float GetWeaponBonus(WeaponSubType weaponSubType) const override;
    using IBonusManager::AddBonus;
    using IBonusManager::RemoveBonus;
    void AddBonus(BonusType bonusType, float value) override;
    void RemoveBonus(const BonusContainer& bonus) override;
    void RemoveBonus(BonusType bonusType, float value) override;
    Engine::Event<const BonusContainer&>& OnBonusUpdated() override { return onBonusUpdated; }
    void _Reset() override;

protected:
    void SetTotal(BonusContainer sum); // and tells

    BonusContainer total;
    BonusContainer maxBonus; // only its signs count: see BonusContainer::Clamp

private:
    Engine::Event<const BonusContainer&> onBonusUpdated;
};

} // namespace Tovak
