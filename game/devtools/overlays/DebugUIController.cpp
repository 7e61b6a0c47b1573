#include "engine/content/Fields.h"
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"

using namespace Engine;

namespace Tovak {

namespace {

// Makes a developer's widgets invisible, and visible again. They can be pressed all the same.
class DebugUIController : public Component
{
public:
    void Describe(Fields& f) override { f("canvasGroup", canvasGroup)("toggleUIVisible", toggleUIVisible); }
    void OnStart() override
    {
        if (!canvasGroup) // all of the interface that it stands in
            canvasGroup = FindInParents<CanvasGroup>();
        toggleUIVisible->Clicked.Add(this, &DebugUIController::ToggleUIVisible);
    }

private:
    void ToggleUIVisible() { canvasGroup->SetAlpha(canvasGroup->Alpha() > 0.1f ? 0 : 1); }

    Ref<CanvasGroup> canvasGroup;
    Ref<Button> toggleUIVisible;
};

const RegisterComponent<DebugUIController> registration("DebugUIController");

} // namespace

} // namespace Tovak
