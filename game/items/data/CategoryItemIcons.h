#pragma once

#include "engine/content/Asset.h"
#include "game/items/data/EquipedItemType.h"

namespace Engine {
class Sprite;
}

namespace Tovak {

class ItemData;

// The pictures of the items' categories, and of the slots they fit in.
class CategoryItemIcons : public Engine::Asset
{
public:
    using Sprite = std::shared_ptr<Engine::Sprite>;
    Sprite collarIconSprite, costumeIconSprite, groomingIconSprite, hatIconSprite, skillIconSprite,
        toyIconSprite, treatIconSprite, weaponIconSprite;
    Sprite collarSlotSprite, costumeSlotSprite, groomingSlotSprite, hatSlotSprite, skillSlotSprite,
        toySlotSprite, treatSlotSprite, weaponCommonSlotSprite, weaponRareSlotSprite, weaponEpicSlotSprite;

    Sprite GetCategoryIcon(const ItemData* itemData) const; // or none
    Sprite GetSlotSprite(EquipedItemType itemType) const;   // or none

    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
