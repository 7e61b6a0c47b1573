#pragma once

#include "engine/animation/Gradient.h"
#include "engine/content/Asset.h"
#include "engine/text/Localization.h"

#include <cstdint>

namespace Engine {
class Sprite;
}

namespace Tovak {

struct CashShopItemInfo;

// What an item is: anything that a player can own. Of this very class are the wallet's currencies,
// told by "Dollar", "Gem" or "Token" in the asset's name.
class ItemData : public Engine::Asset
{
public:
    uint16_t guid = 0; // saves, rewards and matches know the item by it
    std::string _name; // for authors
    Engine::LocalizedText LocalizedName;
    std::string Description; // for authors
    Engine::LocalizedText LocalizedDescription;
    std::shared_ptr<Engine::Sprite> InventoryIcon;
    std::shared_ptr<Engine::Sprite> shopSmallFrame;
    std::shared_ptr<Engine::Sprite> InfoFrame;
    bool HideInInventory = false;
    bool DontShowRewardInfo = false;
    Engine::Gradient floatingTextDropColorGrandient; // when an enemy drops it
    std::string floatingTextDropSpriteName;

    virtual std::shared_ptr<Engine::Sprite> CategoryIcon() const;
    virtual CashShopItemInfo GetShopItemInfo();

    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
