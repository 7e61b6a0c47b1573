/*
 * Does the arithmetic, lookup and serialization of the bonus stats through one table that ties a
 * content name and a BonusType to a member of BonusContainer. The operators, Clamp and Describe
 * walk the whole table, while FieldOf searches it for one type and Of builds a container with a
 * single stat from that. A new stat therefore needs a member and a row here, and no further change
 * to these functions.
 */
#include "game/items/bonuses/BonusContainer.h"

#include "engine/content/Fields.h"

namespace Tovak {

namespace {

struct Field
{
    // Also the key that Describe uses, so renaming a member renames its key in content.
    const char* name;
    BonusType type;
    // A pointer to member: it says which float is meant, and needs a container before it can be
    // read or written.
    float BonusContainer::*value;
};

// Takes the name once and makes both the string and the member pointer from it, so the two can't
// drift apart.
#define FIELD(type, name)                                                                                    \
    Field                                                                                                    \
    {                                                                                                        \
#name, BonusType::type, &BonusContainer::name                                                        \
    }
constexpr std::array BonusFields{FIELD(MELEE, meleeBonusPerc),
                                 FIELD(PISTOL, pistolBonusPerc),
                                 FIELD(RIFLE, rifleBonusPerc),
                                 FIELD(SHOTGUN, shotgunBonusPerc),
                                 FIELD(ROCKET, rocketBonusPerc),
                                 FIELD(SPEED, runBonusPerc),
                                 FIELD(HP, hpBonusPerc),
                                 FIELD(HP_ADD, hpBonusAdd),
                                 FIELD(DAMAGE_REDUCTION, reduceDamageBonusPerc),
                                 FIELD(DAMAGE, attackDmgBonus),
                                 FIELD(WEAPON_RANGE, weaponRangeBonus),
                                 FIELD(RELOAD, reloadSpeedReductionBonus),
                                 FIELD(MAX_START_AMMO, maxStartAmmoBonus),
                                 FIELD(EXPERIENCE, experienceBonus),
                                 FIELD(CRITICAL_CHANCE, criticalChanceBonus),
                                 FIELD(CRITICAL, criticalBonus),
                                 FIELD(SKIIL_CD, skillCooldownReductionBonus),
                                 FIELD(DOLLAR_DROP, dollarDropBonus),
                                 FIELD(ENV_DROP_CHANCE, envDollarDropChanceBonus),
                                 FIELD(ENV_DROP_MIN, envDollarDropMin),
                                 FIELD(ENV_DROP_MAX, envDollarDropMax)};
#undef FIELD
// Stops the build when a member is added without a row: 21 floats match 21 rows. It compares sizes
// only, so a row listed twice in place of another would still pass.
static_assert(sizeof(BonusContainer) == BonusFields.size() * sizeof(float));

} // namespace

// Gives nullptr for NONE, ATTACK_SPEED, EFFECTS_DURATION and WHISTLE_COOLDOWN, which have no row.
// Callers must test the result before using it.
float BonusContainer::*BonusContainer::FieldOf(BonusType type)
{
    for (const Field& field : BonusFields)
        if (field.type == type)
            return field.value;
    return nullptr;
}

BonusContainer BonusContainer::Of(BonusType type, float value)
{
    BonusContainer bonus;
    // A type without a field leaves the container all zero, so adding the result changes nothing.
    if (const auto field = FieldOf(type))
        bonus.*field = value;
    return bonus;
}

BonusContainer& BonusContainer::operator+=(const BonusContainer& other)
{
    for (const Field& field : BonusFields)
        this->*field.value += other.*field.value;
    return *this;
}

BonusContainer& BonusContainer::operator-=(const BonusContainer& other)
{
    for (const Field& field : BonusFields)
        this->*field.value -= other.*field.value;
    return *this;
}

BonusContainer& BonusContainer::operator*=(float factor)
{
    for (const Field& field : BonusFields)
        this->*field.value *= factor;
    return *this;
}

void BonusContainer::Clamp(const BonusContainer& cap)
{
    // With a cap of 0.5, a value of -0.2 becomes 0 and 0.9 stays 0.9. With a cap of 0 the -0.2
    // stays as well.
    for (const Field& field : BonusFields)
        if (cap.*field.value > 0 && this->*field.value <= 0)
            this->*field.value = 0;
}

void BonusContainer::Describe(Engine::Fields& fields)
{
    for (const Field& field : BonusFields)
        fields(field.name, this->*field.value);
}

} // namespace Tovak
