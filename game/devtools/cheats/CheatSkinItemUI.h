#pragma once

#include "game/devtools/cheats/CheatItemUI.h"
#include "game/items/data/SkinDataDatabase.h"

namespace Tovak {

// A set of outfits in a list of cheats.
class CheatSkinItemUI : public CheatItemUI
{
public:
    void Init(const std::string& name, Engine::Color selectedColor, Selected OnItemSelected, SkinSet set)
    {
        Begin(name, name, selectedColor, std::move(OnItemSelected));
        skinSet = std::move(set);
    }

    SkinSet skinSet;
};

} // namespace Tovak
