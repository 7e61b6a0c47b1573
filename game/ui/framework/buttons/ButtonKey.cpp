#include "engine/content/Fields.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "engine/ui/Button.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Ui.h"

using namespace Engine;

namespace Tovak {

namespace {

// Lets a key press the button beside it, whenever a finger could. A sign tells which, while keys are used.
class ButtonKey : public Component
{
public:
    void Describe(Fields& f) override { f("key", key)("sign", sign); }

    void OnEnabled() override { isFresh = true; }

    void OnUpdate() override
    {
        if (sign)
            sign->SetActive(GetWorld().System<Input>().IsDesktop());
        if (isFresh || !GetWorld().System<Input>().WasPressed(key))
            return;
        Button* button = Find<Button>();
        if (button && button->IsInteractable() && IsInReach())
            button->Clicked();
    }

    void OnLateUpdate() override { isFresh = false; }

private:
    bool IsInReach() const
    {
        const Graphic* top = GetWorld().System<Ui>().HitTest(Find<Rect>()->ScreenArea().Center());
        for (const SceneObject* above = top ? &top->Object() : nullptr; above; above = above->Parent())
            if (above == &Object())
                return true;
        return false;
    }

    Key key = Key::Escape;
    Ref<SceneObject> sign;
    bool isFresh = true; // the press that opened a screen must not close it as well
};

const RegisterComponent<ButtonKey> registration("ButtonKey");

} // namespace

} // namespace Tovak
