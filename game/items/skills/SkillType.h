#pragma once

namespace Tovak {

enum class SkillType
{
    NONE,
    HOT_FRAG,
    SWEEPER,
    LUCKY_CHARM,
    THRUSTER,
    BERSERKER,
    BARRIER,
    DOCTOR,
    FRENZY,
    TINY_FRIEND
};

// What information panels say that a skill does.
enum class SkillEffectType
{
    NONE,
    DAMAGE,
    BOOST,
    DEPLOY
};

} // namespace Tovak
