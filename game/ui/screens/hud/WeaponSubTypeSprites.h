#pragma once

#include "engine/content/Asset.h"
#include "game/items/WeaponSubType.h"

#include <memory>
#include <vector>

namespace Engine {
class Sprite;
}

namespace Tovak {

// The picture of each kind of weapon.
class WeaponSubTypeSprites : public Engine::Asset
{
public:
    struct WeaponSubTypeSpritePair
    {
        WeaponSubType SubType = WeaponSubType::NONE;
        std::shared_ptr<Engine::Sprite> Sprite;
        void Describe(Engine::Fields& fields);
    };

    void Describe(Engine::Fields& fields) override;
    std::shared_ptr<Engine::Sprite> GetWeaponSprite(WeaponSubType subType) const; // or none

    std::vector<WeaponSubTypeSpritePair> pairs;
};

} // namespace Tovak
