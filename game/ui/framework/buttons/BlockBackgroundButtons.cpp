#include "engine/scene/SceneObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/PointerEvent.h"

namespace Tovak {

namespace {

// Keeps taps on a pop-up's background from everything behind it. A button on it, which closes the pop-up,
// gets them.
class BlockBackgroundButtons : public Engine::Component, public Engine::PointerClickHandler
{
public:
    void OnPointerClick(Engine::PointerEvent& event) override
    {
        if (!Find<Engine::Button>())
            event.Use();
    }
};

const Engine::RegisterComponent<BlockBackgroundButtons> registration("BlockBackgroundButtons");

} // namespace

} // namespace Tovak
