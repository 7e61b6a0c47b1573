/*
 * Moves a group of buttons between two layouts when keys come into use or go out of it. OnUpdate
 * notices the change, sets anchor and scale, and lets Arrange put every button in its place.
 */
#include "game/ui/screens/hud/ButtonPlaces.h"

#include "engine/content/Fields.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/ui/Rect.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<ButtonPlaces> registration("ButtonPlaces");
constexpr float ScaleWithKeys = 0.8f; // no thumb has to find them
} // namespace

void ButtonPlaces::Describe(Fields& f)
{
    f("buttons", buttons)("withKeys", withKeys)("leftWithKeys", leftWithKeys);
}

void ButtonPlaces::OnUpdate()
{
    // hasKeys starts false, so without keys the authored layout is left untouched.
    if (hasKeys == GetWorld().System<Input>().HasKeys())
        return;
    hasKeys = !hasKeys;
    const Vec2 corner(hasKeys && leftWithKeys ? 0 : 1, 0);
    Find<Rect>()->SetAnchors(corner, corner);
    const float scale = hasKeys ? ScaleWithKeys : 1;
    GetTransform().SetLocalScale({scale, scale, 1});
    Arrange(buttons);
}

void ButtonPlaces::Arrange(std::vector<Ref<Rect>> order)
{
    // The places are recorded once, before the order changes, so place 0 stays that of the first
    // authored button.
    if (withFingers.empty()) // not when created: the buttons may be arranged before they are first shown
        for (const auto& button : buttons)
            withFingers.push_back(button->AnchoredPosition());
    buttons = std::move(order);
    // Using at throws if a layout has fewer places than there are buttons.
    for (size_t i = 0; i < buttons.size(); ++i)
        buttons[i]->SetAnchoredPosition((hasKeys ? withKeys : withFingers).at(i));
}

} // namespace Tovak
