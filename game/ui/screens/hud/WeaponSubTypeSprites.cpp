#include "game/ui/screens/hud/WeaponSubTypeSprites.h"

#include "engine/content/Fields.h"
#include "engine/ui/Sprite.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<WeaponSubTypeSprites> registration("WeaponSubTypeSprites");
}

void WeaponSubTypeSprites::WeaponSubTypeSpritePair::Describe(Engine::Fields& fields)
{
    fields("SubType", SubType)("Sprite", Sprite);
}

void WeaponSubTypeSprites::Describe(Engine::Fields& fields)
{
    fields("pairs", pairs);
}

std::shared_ptr<Engine::Sprite> WeaponSubTypeSprites::GetWeaponSprite(WeaponSubType subType) const
{
    for (const WeaponSubTypeSpritePair& pair : pairs)
        if (pair.SubType == subType)
            return pair.Sprite;
    return nullptr;
}

} // namespace Tovak
