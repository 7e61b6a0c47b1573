#pragma once

#include "engine/math/Math.h"
#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

namespace Engine {
class Rect;
}

namespace Tovak {

// One choice of a carousel.
class CarouselElement : public Engine::Component
{
public:
    Engine::Event<int> OnSelected; // with its index

    void Setup(int index) { this->index = index; }
    void Enable(bool enable); // showing it selects it
    void InstaMove(float posX, bool select);
    float X() const;

    // To the right for a positive direction; a target behind is reached around the ends of the strip.
    Engine::Routine Move(float targetPosX, int direction, float duration, Engine::Vec2 bounds);
    Engine::Routine MoveToPositionInStraightLine(float targetPosX, int direction, float speed);
    Engine::Routine Rotate(float targetAngle, float duration);

private:
    void SetX(float x);
    int index = 0;
};

} // namespace Tovak
