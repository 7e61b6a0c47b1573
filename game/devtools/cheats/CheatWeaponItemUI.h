#pragma once

#include "game/devtools/cheats/CheatItemUI.h"

#include <memory>

namespace Engine {
class Sprite;
}

namespace Tovak {

// A weapon in a list of cheats, with the picture of its kind.
class CheatWeaponItemUI : public CheatItemUI
{
public:
    void Describe(Engine::Fields& fields) override;
    // Without a picture, the template's stays.
    void Init(const std::string& name, Engine::Color selectedColor, Selected OnItemSelected,
              std::shared_ptr<Engine::Sprite> typeIcon);

private:
    Engine::Ref<Engine::Image> typeImage;
};

} // namespace Tovak
