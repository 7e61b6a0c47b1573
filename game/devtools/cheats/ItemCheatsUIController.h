#pragma once

#include "game/devtools/cheats/CheatListUIController.h"

namespace Tovak {

// A list of what the hero can have several copies of.
class ItemCheatsUIController : public CheatListUIController
{
public:
    void Describe(Engine::Fields& fields) override;

protected:
    // The first of the chosen name; none when nothing is chosen.
    template <class Item>
    std::shared_ptr<Item> GiveChosen(const std::vector<std::shared_ptr<Item>>& all) const
    {
        const auto found = std::find_if(all.begin(), all.end(),
                                        [this](const auto& item) { return IsSelected(item->_name); });
        if (found == all.end())
            return nullptr;
        Give(*found, defaultQuantity);
        return *found;
    }

    Engine::Ref<ButtonWithFeedbacks> okButton;

private:
    int defaultQuantity = 10000;
};

} // namespace Tovak
