#include "engine/content/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"

using namespace Engine;

namespace Tovak {

namespace {

// The button beside it opens and closes a panel.
class PanelSwitch : public Component
{
public:
    void Describe(Fields& f) override { f("panel", panel); }
    void OnStart() override { Find<Button>()->Clicked.Add(this, &PanelSwitch::Toggle); }

private:
    void Toggle() { panel->SetActive(!panel->IsActive()); }

    Ref<SceneObject> panel;
};

const RegisterComponent<PanelSwitch> registration("PanelSwitch");

} // namespace

} // namespace Tovak
