/*
 * Declares an asset that lists weapon sub-types with their sprites, and a lookup from a sub-type
 * to its sprite.
 */
#pragma once

#include "engine/content/Asset.h"
#include "game/items/WeaponSubType.h"

#include <vector>

namespace Engine {
class Sprite;
}

namespace Tovak {

// The picture of each weapon sub-type.
class WeaponSubTypeSprites : public Engine::Asset
{
public:
    struct WeaponSubTypeSpritePair
    {
        // A pair whose sub-type is never set counts as UNARMED.
        WeaponSubType SubType = WeaponSubType::UNARMED;
        std::shared_ptr<Engine::Sprite> Sprite;
        void Describe(Engine::Fields& fields);
    };
    std::vector<WeaponSubTypeSpritePair> pairs;

    std::shared_ptr<Engine::Sprite> GetWeaponSprite(WeaponSubType subType) const; // or none
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
