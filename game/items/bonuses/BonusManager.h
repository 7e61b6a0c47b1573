/*
 * Declares the component that stores bonuses by source. Its using declaration keeps the AddBonus
 * overload with a type and a value visible beside the override.
 */
#pragma once

#include "engine/scene/Component.h"
#include "game/items/bonuses/SummedBonuses.h"

#include <map>

namespace Tovak {

// The bonuses of a unit of the campaign.
class BonusManager : public Engine::Component, public SummedBonuses
{
public:
    using SummedBonuses::AddBonus;
    void AddBonus(const BonusContainer& bonus) override;
    void SetBonus(BonusSource source, const BonusContainer& bonus) override;

    void Describe(Engine::Fields& fields) override;

private:
    void Recalculate();

    std::map<BonusSource, BonusContainer> bonuses;
};

} // namespace Tovak
