#pragma once

#include <memory>
#include <string>

namespace Engine {
class Sprite;
}

namespace Tovak {

class ItemData;

// One line of what a listing or a box holds, as screens show it.
struct CashShopItemInfo
{
    std::string Description;
    std::shared_ptr<Engine::Sprite> Sprite;
    std::string Amount;
    std::shared_ptr<Engine::Sprite> CategorySprite;
    std::shared_ptr<Tovak::ItemData> ItemData; // or none
};

} // namespace Tovak
