#pragma once

#include "engine/math/Math.h"
#include "engine/scene/Component.h"

#include <vector>

namespace Engine {
class Rect;
}

namespace Tovak {

// Where a group of buttons lies: around the right thumb, as they are authored, or out of the mouse's way
// while keys are in use.
class ButtonPlaces : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnUpdate() override;

    // The same buttons in another order: the first takes the first place.
    void Arrange(std::vector<Engine::Ref<Engine::Rect>> order);

private:
    std::vector<Engine::Ref<Engine::Rect>> buttons;
    std::vector<Engine::Vec2> withKeys, withFingers;
    bool leftWithKeys = false; // then they count from the lower left corner
    bool hasKeys = false;
};

} // namespace Tovak
