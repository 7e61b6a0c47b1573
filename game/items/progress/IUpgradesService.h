#pragma once

#include "engine/scene/Event.h"
#include "game/combat/EffectTarget.h"
#include "game/core/IService.h"
#include "game/items/bonuses/BonusContainer.h"

#include <memory>
#include <vector>

namespace Tovak {

class UpgradeData;

// The permanent improvements that the player buys level by level.
class IUpgradesService : public IService
{
public:
    virtual Engine::Event<UpgradeData&>& OnUpgradeLeveled() = 0;
    // Working copies, in their authored order.
    virtual const std::vector<std::shared_ptr<UpgradeData>>& GetAllUpgrades() const = 0;
    virtual std::shared_ptr<UpgradeData> GetUpgrade(int guid) const = 0; // or none
    virtual bool AddLevelsToUpgradeWithoutCharge(const UpgradeData& upgrade, int level) = 0;
    virtual BonusContainer GetBonus(EffectTarget target) const = 0; // the same for all
};

} // namespace Tovak
