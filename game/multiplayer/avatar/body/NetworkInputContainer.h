#pragma once

#include "engine/math/Math.h"

#include <cstdint>

namespace Tovak {

// What a player does in one tick. The sticks first, the presses last: see Engine::NetworkInput.
struct NetworkInputContainer
{
    Engine::Vec2 moveVector{0};
    Engine::Vec2 attackVector{0}; // the aim of an attack, else of a skill; or x and z of a dash
    uint8_t buttonsInput = 0;     // attack 1, weapon 3 bits, skill 2 bits, dash 1

    bool IsAttack() const { return buttonsInput & 1; }
    int WeaponButton() const { return (buttonsInput >> 1 & 7) - 1; } // a slot; -1 for none
    int SkillButton() const { return (buttonsInput >> 4 & 3) - 1; }
    bool IsDash() const { return buttonsInput & 64; }

    void SetAttack(bool attack) { Put(1, attack); }
    void SetWeaponButton(int slot) { Put(14, (slot + 1) << 1); }
    void SetSkillButton(int slot) { Put(48, (slot + 1) << 4); }
    void SetDash(bool dash) { Put(64, dash << 6); }

private:
    void Put(int mask, int bits) { buttonsInput = static_cast<uint8_t>((buttonsInput & ~mask) | bits); }
};

} // namespace Tovak
