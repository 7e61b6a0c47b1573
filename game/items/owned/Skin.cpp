/*
 * Gives a skin its bonus, either the default or a given one, and lets a reroll replace it. The
 * bonus counts only while IsBonusUnlocked is set.
 */
#include "game/items/owned/Skin.h"

#include "engine/scene/World.h"
#include "game/core/ServiceProvider.h"
#include "game/items/IItemsService.h"
#include "game/items/data/SkinBonusData.h"
#include "game/items/data/SkinBonusDataDatabase.h"
#include "game/items/data/SkinData.h"

namespace Tovak {

namespace {

SkinBonusDataDatabase& Bonuses()
{
    return Service<IItemsService>().SkinBonusesDB();
}

} // namespace

Skin::Skin(std::shared_ptr<Tovak::SkinData> skinData, int level)
    : Skin(std::move(skinData), level, Bonuses().DefaultSkinBonus())
{
    IsBonusUnlocked = false;
}

Skin::Skin(std::shared_ptr<Tovak::SkinData> skinData, int level, std::shared_ptr<SkinBonusData> skinBonusData)
    : Item(level, skinData), SkinData(std::move(skinData)), SkinBonus(std::move(skinBonusData)),
      IsBonusUnlocked(SkinBonus && !SkinBonus->IsDefault)
{
    ItemType = SlotType::SKIN;
}

void Skin::OnRerollBonus()
{
    const auto& drawn = Bonuses().GetAllSkinBonuses();
    const int index = Engine::World::Get().GetRandom().Int(0, static_cast<int>(drawn.size()));
    IsBonusUnlocked = true;
    // An index outside the list makes at() throw. The flag and the bonus are both set before the
    // events, so listeners see the new state.
    SkinBonus = drawn.at(static_cast<size_t>(index));
    OnBonusReroll();
    OnModified();
}

BonusContainer Skin::GetBonus(bool isSet) const
{
    return IsBonusUnlocked && SkinBonus ? SkinBonus->GetBonus(isSet) : BonusContainer();
}

} // namespace Tovak
