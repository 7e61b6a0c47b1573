/*
 * Fills a row of a cheat list and shows by its background whether it is chosen. A click only calls
 * the callback given at the start; the row doesn't select itself, its list does that.
 */
#include "game/devtools/cheats/CheatItemUI.h"

#include "engine/content/Fields.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<CheatItemUI> registration("CheatItemUI");
}

void CheatItemUI::Describe(Fields& f)
{
    f("nameText", nameText)("backgroundImage", backgroundImage)("button", button)("parent", parent);
}

void CheatItemUI::Init(const std::string& name, const std::string& type, Color color, Selected OnItemSelected)
{
    Begin(name, name + " " + type, color, std::move(OnItemSelected));
}

void CheatItemUI::Begin(const std::string& name, const std::string& text, Color color,
                        Selected OnItemSelected)
{
    Name = name;
    selectedColor = color;
    nameText->SetText(text);
    // Needs selectedColor, so it comes after the assignment above. A new row thus starts
    // unselected.
    DeselectItem();
    // Passes the row itself, so that one callback can serve a whole list.
    button->Clicked.Add(this, [this, OnItemSelected = std::move(OnItemSelected)] { OnItemSelected(*this); });
}

void CheatItemUI::SelectItem()
{
    backgroundImage->SetColor(selectedColor);
}

void CheatItemUI::DeselectItem()
{
    // Only the alpha changes: (1, 0.5, 0, 1) becomes (1, 0.5, 0, 0), which is invisible but keeps
    // its hue.
    Color transparent = selectedColor;
    transparent.a = 0;
    backgroundImage->SetColor(transparent);
}

} // namespace Tovak
