/*
 * Turns a key press into a click on the button beside it, but only if that button is interactable
 * and the topmost graphic at its centre is the button's own or one of its children. So a button
 * covered by another screen does not react.
 */
#include "game/ui/framework/buttons/ButtonKey.h"

#include "engine/content/Fields.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Label.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Ui.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<ButtonKey> registration("ButtonKey");
}

void ButtonKey::Describe(Fields& f)
{
    f("key", key)("otherKey", otherKey)("sign", sign);
}

void ButtonKey::OnUpdate()
{
    Input& input = GetWorld().System<Input>();
    if (sign)
        sign->SetActive(input.IsDesktop());
    // otherKey counts only in a frame where it was pressed; otherwise key is tested.
    const Key pressed = otherKey && input.WasPressed(*otherKey) ? *otherKey : key;
    if (isFresh || !input.WasPressed(pressed))
        return;
    Button* button = Find<Button>();
    if (!button || !button->IsInteractable() || !IsInReach())
        return;
    input.Spend(pressed);
    button->Clicked();
}

void ButtonKey::SetDigit(int digit)
{
    // Digit 3 becomes Key::One + 2, so the digit keys must follow one another in the enum.
    key = static_cast<Key>(static_cast<int>(Key::One) + digit - 1);
    sign->FindInChildren<Label>()->SetText(std::to_string(digit));
}

bool ButtonKey::IsInReach() const
{
    const Graphic* top = GetWorld().System<Ui>().HitTest(Find<Rect>()->ScreenArea().Center());
    for (const SceneObject* above = top ? &top->Object() : nullptr; above; above = above->Parent())
        if (above == &Object())
            return true;
    return false;
}

} // namespace Tovak
