#pragma once

#include "engine/scene/Event.h"
#include "game/core/IResetable.h"
#include "game/items/WeaponSubType.h"
#include "game/items/bonuses/BonusContainer.h"
#include "game/items/bonuses/BonusSource.h"

namespace Tovak {

// The stat bonuses of one unit, summed over their sources: a component that others look for.
class IBonusManager : public IResetable
{
public:
    virtual float GetBonus(BonusType bonusType) const = 0;
    virtual float GetWeaponBonus(WeaponSubType weaponSubType) const = 0;
    // These four change the temporary bonuses only; _Reset drops them.
    virtual void AddBonus(const BonusContainer& bonus) = 0;
    virtual void AddBonus(BonusType bonusType, float value) = 0;
    virtual void RemoveBonus(const BonusContainer& bonus) = 0;
    virtual void RemoveBonus(BonusType bonusType, float value) = 0;
    virtual void SetBonus(BonusSource source, const BonusContainer& bonus) = 0; // replaces the source's
    virtual Engine::Event<const BonusContainer&>& OnBonusUpdated() = 0;         // with the new total
};

} // namespace Tovak
