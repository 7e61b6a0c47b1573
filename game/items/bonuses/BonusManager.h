#pragma once

#include "engine/scene/Component.h"
#include "game/items/bonuses/IBonusManager.h"

#include <map>

namespace Tovak {

// The bonuses of a unit of the campaign.
class BonusManager : public Engine::Component, public IBonusManager
{
public:
    float GetBonus(BonusType bonusType) const override;
    float GetWeaponBonus(WeaponSubType weaponSubType) const override;
    void AddBonus(const BonusContainer& bonus) override;
    void AddBonus(BonusType bonusType, float value) override;
    void RemoveBonus(const BonusContainer& bonus) override;
    void RemoveBonus(BonusType bonusType, float value) override;
    void SetBonus(BonusSource source, const BonusContainer& bonus) override;
    Engine::Event<const BonusContainer&>& OnBonusUpdated() override { return onBonusUpdated; }
    void _Reset() override;

    void Describe(Engine::Fields& fields) override;

private:
    void Recalculate();

    std::map<BonusSource, BonusContainer> bonuses;
    Engine::Event<const BonusContainer&> onBonusUpdated;
    BonusContainer total;
    BonusContainer maxBonus; // only its signs count: see BonusContainer::Clamp
};

} // namespace Tovak
