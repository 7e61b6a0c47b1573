#pragma once

#include "engine/net/NetworkedTable.h"
#include "game/core/IActivatable.h"
#include "game/items/bonuses/SummedBonuses.h"
#include "game/multiplayer/avatar/body/NetworkBonusContainer.h"

namespace Tovak {

// The bonuses of an avatar: every peer sums them up from the same entries.
class NetworkBonusManager : public Engine::NetworkBehaviour, public SummedBonuses, public IActivatable
{
public:
    Engine::NetworkedTable<BonusSource, NetworkBonusContainer, 7> bonuses{
        this, "bonuses", &NetworkBonusManager::OnBonusesChanged};

    using SummedBonuses::AddBonus;
    void AddBonus(const BonusContainer& bonus) override;
    void SetBonus(BonusSource source, const BonusContainer& bonus) override;
    void Activate(bool active) override;

    void BeforeTicks() override;
    void Describe(Engine::Fields& fields) override;

private:
    BonusContainer Sum() const;
    void OnBonusesChanged(); // by the server, or by a correction
    BonusContainer summed;   // before the total's limits
};

} // namespace Tovak
