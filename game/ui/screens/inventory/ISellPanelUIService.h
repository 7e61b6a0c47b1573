#pragma once

#include "game/core/IService.h"

#include <functional>
#include <memory>

namespace Tovak {

class Item;

// The panel that turns spare copies into dollars.
class ISellPanelUIService : public IService
{
public:
    virtual void Show(std::shared_ptr<Item> item, std::function<void(bool soldAll)> OnClose) = 0;
};

} // namespace Tovak
