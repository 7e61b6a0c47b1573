#pragma once

#include "engine/math/Math.h"

namespace Tovak {

// An aim in stick axes; (0, 0) means no direction.
struct AttackInputArgs
{
    float Horizontal = 0, Vertical = 0;
    bool operator==(const AttackInputArgs&) const = default;
};

// What the player wants of the hero in one frame.
struct InputData
{
    Engine::Vec2 MoveVector{0};
    AttackInputArgs AttackInput;
    bool IsAttack = false;
    bool IsDash = false;
    Engine::Vec3 DashDirection{0};
    int WeaponButton = -1; // -1 for none
    int SkillButton = -1;
    AttackInputArgs SkillAim; // (0, 0): where he looks

    static const InputData None;
};

inline const InputData InputData::None{};

} // namespace Tovak
