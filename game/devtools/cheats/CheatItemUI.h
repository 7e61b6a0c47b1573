/*
 * Declares a row that shows an item and reports clicks on it. Init or Begin has to be called
 * before the row is of use, as they set its text, colour and click listener.
 */
#pragma once

#include "engine/math/Math.h"
#include "engine/scene/Component.h"

#include <functional>
#include <string>

namespace Engine {
class Button;
class Image;
class Label;
} // namespace Engine

namespace Tovak {

// An item in a list of cheats.
class CheatItemUI : public Engine::Component
{
public:
    using Selected = std::function<void(CheatItemUI&)>;

    void Describe(Engine::Fields& fields) override;
    // Shows name and type together but keeps the name alone: "Axe" and "Weapon" show "Axe Weapon",
    // while Name is "Axe".
    void Init(const std::string& name, const std::string& type, Engine::Color selectedColor,
              Selected OnItemSelected);
    void SelectItem();
    void DeselectItem();

    std::string Name; // the item's

protected:
    // The common part of the setup, for derived rows that want to show a text of their own.
    void Begin(const std::string& name, const std::string& text, Engine::Color selectedColor,
               Selected OnItemSelected);

private:
    Engine::Ref<Engine::Label> nameText;
    Engine::Ref<Engine::Image> backgroundImage;
    Engine::Ref<Engine::Button> button;
    Engine::Ref<Engine::SceneObject> parent;
    Engine::Color selectedColor{1, 1, 1, 1};
};

} // namespace Tovak
