#include "game/multiplayer/avatar/body/NetworkBonusContainer.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace Tovak {

namespace {

struct Pair
{
    float NetworkBonusContainer::*here;
    float BonusContainer::*there;
};
using N = NetworkBonusContainer;
using B = BonusContainer;
constexpr std::array<Pair, 16> Bonuses = {
    {{&N::meleeBonusPerc, &B::meleeBonusPerc},
     {&N::pistolBonusPerc, &B::pistolBonusPerc},
     {&N::rifleBonusPerc, &B::rifleBonusPerc},
     {&N::shotgunBonusPerc, &B::shotgunBonusPerc},
     {&N::rocketBonusPerc, &B::rocketBonusPerc},
     {&N::runBonusPerc, &B::runBonusPerc},
     {&N::hpBonusPerc, &B::hpBonusPerc},
     {&N::reduceDamageBonusPerc, &B::reduceDamageBonusPerc},
     {&N::attackDmgBonus, &B::attackDmgBonus},
     {&N::weaponRangeBonus, &B::weaponRangeBonus},
     {&N::reloadSpeedReductionBonus, &B::reloadSpeedReductionBonus},
     {&N::maxStartAmmoBonus, &B::maxStartAmmoBonus},
     {&N::criticalChanceBonus, &B::criticalChanceBonus},
     {&N::criticalBonus, &B::criticalBonus},
     {&N::hpBonusAdd, &B::hpBonusAdd},
     {&N::skillCoolddownReductionBonus, &B::skillCooldownReductionBonus}}};
static_assert(sizeof(N) == Bonuses.size() * sizeof(float));

} // namespace

NetworkBonusContainer::NetworkBonusContainer(const BonusContainer& bonus)
{
    for (const Pair& field : Bonuses)
        this->*field.here = bonus.*field.there;
}

NetworkBonusContainer::operator BonusContainer() const
{
    BonusContainer bonus;
    for (const Pair& field : Bonuses)
        bonus.*field.there = this->*field.here;
    return bonus;
}

NetworkBonusContainer& NetworkBonusContainer::operator+=(const NetworkBonusContainer& other)
{
    for (const Pair& field : Bonuses)
        this->*field.here += other.*field.here;
    return *this;
}

NetworkBonusContainer& NetworkBonusContainer::operator-=(const NetworkBonusContainer& other)
{
    for (const Pair& field : Bonuses)
        this->*field.here -= other.*field.here;
    return *this;
}

NetworkBonusContainer& NetworkBonusContainer::operator*=(float factor)
{
    for (const Pair& field : Bonuses)
        this->*field.here *= factor;
    return *this;
}

bool NetworkBonusContainer::IsSound() const
{
    for (const Pair& field : Bonuses)
        if (!std::isfinite(this->*field.here))
            return false;
    return true;
}

void NetworkBonusContainer::LimitTo(const NetworkBonusContainer& most)
{
    for (const Pair& field : Bonuses)
        this->*field.here = std::clamp(this->*field.here, 0.0f, std::max(0.0f, most.*field.here));
}

} // namespace Tovak
