#include "game/multiplayer/avatar/body/NetworkBonusManager.h"

#include "engine/content/Fields.h"
#include "engine/net/NetworkObject.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<NetworkBonusManager> registration("NetworkBonusManager");
}

void NetworkBonusManager::AddBonus(const BonusContainer& bonus)
{
    const auto before = bonuses.Find(BonusSource::TEMP).value_or(NetworkBonusContainer());
    SetBonus(BonusSource::TEMP, before + NetworkBonusContainer(bonus));
}

void NetworkBonusManager::SetBonus(BonusSource source, const BonusContainer& bonus)
{
    bonuses.Set(source, bonus);
    summed = Sum();
    SetTotal(summed);
}

void NetworkBonusManager::Activate(bool active)
{
    if (!active && GetNetworkObject().IsSimulated())
        _Reset();
}

BonusContainer NetworkBonusManager::Sum() const
{
    NetworkBonusContainer sum;
    for (size_t i = 0; i < bonuses.Size(); ++i)
        if (const NetworkBonusContainer given = bonuses.ValueAt(i); given.IsSound())
            sum += given;
    return sum;
}

void NetworkBonusManager::OnBonusesChanged()
{
    const BonusContainer now = Sum();
    if (now == summed)
        return;
    summed = now;
    SetTotal(now);
}

void NetworkBonusManager::BeforeTicks()
{
    if (!HasStateAuthority())
        OnBonusesChanged();
}

void NetworkBonusManager::Describe(Fields& f)
{
    f("maxBonus", maxBonus);
}

} // namespace Tovak
