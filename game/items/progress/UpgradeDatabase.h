#pragma once

#include "game/items/progress/UpgradeData.h"

namespace Tovak {

// All upgrades that the player can buy.
class UpgradeDatabase : public Engine::Asset
{
public:
    UpgradeData::All allUpgrades;
    void Describe(Engine::Fields& fields) override;
    void OnEnabled() override; // raises when two have the same GUID
};

} // namespace Tovak
