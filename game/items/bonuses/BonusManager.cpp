/*
 * Keeps one container per bonus source and, after a change to one of them, sums them all again and
 * passes the result to SetTotal.
 */
#include "game/items/bonuses/BonusManager.h"

#include "engine/content/Fields.h"

namespace Tovak {

namespace {

const Engine::RegisterComponent<BonusManager> registration("BonusManager");

} // namespace

void BonusManager::AddBonus(const BonusContainer& bonus)
{
    // The first use of a source creates an all-zero entry, so += needs no check.
    bonuses[BonusSource::TEMP] += bonus;
    Recalculate();
}

void BonusManager::SetBonus(BonusSource source, const BonusContainer& bonus)
{
    bonuses[source] = bonus;
    Recalculate();
}

void BonusManager::Recalculate()
{
    // Clamping touches this sum and not the stored parts: 0.1 worn and -0.3 temporary may show as
    // 0, yet 0.1 returns when the -0.3 is removed.
    BonusContainer sum;
    for (const auto& [source, bonus] : bonuses)
        sum += bonus;
    SetTotal(sum);
}

void BonusManager::Describe(Engine::Fields& f)
{
    f("maxBonus", maxBonus);
}

} // namespace Tovak
