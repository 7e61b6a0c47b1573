/*
 * Keeps a damage bonus in step with the health the target has lost. Each update works out the
 * bonus anew and, if it has changed, swaps it for the old one. data.additionaInfo remembers the
 * amount last added, so that the swap and the finish both remove just that.
 */
#include "game/combat/effects/HealthBasedAttackDamageEffect.h"

#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/scene/SceneObject.h"
#include "game/combat/EffectData.h"
#include "game/combat/IAttackable.h"
#include "game/items/bonuses/IBonusManager.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<HealthBasedAttackDamageEffect> registration("HealthBasedAttackDamageEffect");

} // namespace

void HealthBasedAttackDamageEffect::UpdateData(EffectContext& context, EffectData& data) const
{
    const IAttackable* unit = context.target->Find<IAttackable>();
    // The maximum and the value are both divisors below, so neither may be 0.
    if (!unit || unit->CurrentMaxHitPoints() <= 0 || data.value <= 0)
        return;
    const auto most = static_cast<float>(unit->CurrentMaxHitPoints());
    const float lost = (most - static_cast<float>(unit->HitPoints())) / most;
    // Only full steps count: with 90 of 200 hit points left, 0.55 is lost, and a value of 0.25
    // makes that 2 steps. At 10 for each step the bonus is 20.
    const float steps = std::floor(lost / data.value);
    const float bonus = steps * bonusDamagePercPerStep;
    if (bonus == data.additionaInfo)
        return;
    if (data.additionaInfo > 0)
        context.targetBonusManager->RemoveBonus(BonusType::DAMAGE, data.additionaInfo);
    context.targetBonusManager->AddBonus(BonusType::DAMAGE, bonus);
    data.additionaInfo = bonus;
}

void HealthBasedAttackDamageEffect::FinishData(EffectContext& context, EffectData& data) const
{
    context.targetBonusManager->RemoveBonus(BonusType::DAMAGE, data.additionaInfo);
}

void HealthBasedAttackDamageEffect::Describe(Engine::Fields& f)
{
    Effect::Describe(f);
    f("bonusDamagePercPerStep", bonusDamagePercPerStep);
}

} // namespace Tovak
