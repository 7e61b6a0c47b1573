/*
 * Adds a bonus to the target when the effect starts and takes it away when it ends. The subclass
 * settles which stat it is, the running data how much.
 */
#include "game/combat/effects/BonusEffect.h"

#include "engine/content/Template.h"
#include "game/combat/EffectData.h"
#include "game/items/bonuses/IBonusManager.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<MaxHealthEffect> health("MaxHealthEffect");
const Engine::RegisterAsset<DazuAttackDamageEffect> damage("DazuAttackDamageEffect");
const Engine::RegisterAsset<DazuSpeedEffect> heroSpeed("DazuSpeedEffect");
const Engine::RegisterAsset<SpeedEffect> speed("SpeedEffect");
const Engine::RegisterAsset<DizDamageReductionEffect> reduction("DizDamageReductionEffect");

} // namespace

void BonusEffect::StartData(EffectContext& context, EffectData& data) const
{
    context.targetBonusManager->AddBonus(type, data.value);
}

void BonusEffect::FinishData(EffectContext& context, EffectData& data) const
{
    // Removal goes by type and amount, so data.value must still be what StartData added.
    context.targetBonusManager->RemoveBonus(type, data.value);
}

} // namespace Tovak
