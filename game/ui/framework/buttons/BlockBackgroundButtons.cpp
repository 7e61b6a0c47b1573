#include "engine/scene/Component.h"
#include "engine/ui/PointerEvent.h"

namespace Tovak {

namespace {

// Keeps taps on a pop-up's background from everything behind it.
class BlockBackgroundButtons : public Engine::Component, public Engine::PointerClickHandler
{
public:
    void OnPointerClick(Engine::PointerEvent& event) override { event.Use(); }
};

const Engine::RegisterComponent<BlockBackgroundButtons> registration("BlockBackgroundButtons");

} // namespace

} // namespace Tovak
