/*
 * Builds several stat effects on one implementation. BonusEffect needs a type to be constructed,
 * and each subclass supplies it through a default constructor, so adding a stat takes only a
 * subclass and its registration.
 */
#pragma once

#include "game/combat/Effect.h"
#include "game/items/bonuses/BonusType.h"

namespace Tovak {

// Changes one stat while it runs.
class BonusEffect : public Effect
{
public:
    explicit BonusEffect(BonusType type) : type(type) {}
    void StartData(EffectContext& context, EffectData& data) const override;
    void FinishData(EffectContext& context, EffectData& data) const override;

private:
    // Set once by the constructor, so start and finish address the same stat.
    BonusType type;
};

class MaxHealthEffect : public BonusEffect
{
public:
    MaxHealthEffect() : BonusEffect(BonusType::HP) {}
};

class DazuAttackDamageEffect : public BonusEffect
{
public:
    DazuAttackDamageEffect() : BonusEffect(BonusType::DAMAGE) {}
};

// Raises the same stat as SpeedEffect, but is registered under a name of its own.
class DazuSpeedEffect : public BonusEffect
{
public:
    DazuSpeedEffect() : BonusEffect(BonusType::SPEED) {}
};

class SpeedEffect : public BonusEffect
{
public:
    SpeedEffect() : BonusEffect(BonusType::SPEED) {}
};

class DizDamageReductionEffect : public BonusEffect
{
public:
    DizDamageReductionEffect() : BonusEffect(BonusType::DAMAGE_REDUCTION) {}
};

} // namespace Tovak
