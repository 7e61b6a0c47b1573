/*
 * Moves and turns one element frame by frame and reports it with OnSelected once it has arrived.
 * Move chooses the path: straight to a target that lies ahead in the given direction, or out at
 * one end of the strip and in at the other, turning to 90 degrees and back on the way. The two
 * helper routines end by setting the exact target, whatever the frame times were.
 */
#include "game/ui/framework/carousel/CarouselElement.h"

#include "engine/scene/World.h"
#include "engine/ui/Rect.h"

#include <cmath>

namespace Tovak {

using namespace Engine;

namespace {
const RegisterComponent<CarouselElement> registration("CarouselElement");
}

void CarouselElement::Enable(bool enable)
{
    Object().SetActive(enable);
    if (enable)
        OnSelected(index);
}

void CarouselElement::InstaMove(float posX, bool select)
{
    SetX(posX);
    if (select)
        OnSelected(index);
}

float CarouselElement::X() const
{
    return Find<Rect>()->AnchoredPosition().x;
}

void CarouselElement::SetX(float x)
{
    Rect& rect = *Find<Rect>();
    rect.SetAnchoredPosition({x, rect.AnchoredPosition().y});
}

Routine CarouselElement::Move(float targetPosX, int direction, float duration, Vec2 bounds)
{
    if (duration <= 0) {
        SetX(targetPosX);
    } else {
        const float speed = std::abs(X() - targetPosX) / duration;
        // For direction 1, x 100 and target -100, the target is behind. With bounds of -300 and
        // 300 the element runs to 300, jumps to -300 and goes on to -100.
        const bool isBehind = direction > 0 ? X() >= targetPosX : X() <= targetPosX;
        if (isBehind) {
            StartRoutine(Rotate(90, duration / 2));
            co_await MoveToPositionInStraightLine(direction > 0 ? bounds.y : bounds.x, direction, speed / 2);
            SetX(direction > 0 ? bounds.x : bounds.y);
            StartRoutine(Rotate(0, duration / 2));
            co_await MoveToPositionInStraightLine(targetPosX, direction, speed / 2);
        } else
            co_await MoveToPositionInStraightLine(targetPosX, direction, speed);
    }
    OnSelected(index);
}

Routine CarouselElement::MoveToPositionInStraightLine(float targetPosX, int direction, float speed)
{
    const float way = std::abs(targetPosX - X());
    // The last step may pass the target, which SetX corrects afterwards; at speed 0 nothing would
    // ever be covered, so the loop is skipped.
    for (float covered = 0; speed > 0 && covered <= way;) {
        const float step = speed * GetWorld().GetTime().Delta();
        covered += step;
        SetX(X() + step * static_cast<float>(direction));
        co_await NextFrame();
    }
    SetX(targetPosX);
}

Routine CarouselElement::Rotate(float targetAngle, float duration)
{
    float angle = ToEuler(Object().LocalRotation()).y;
    const float speed = duration > 0 ? std::abs(targetAngle - angle) / duration : 0;
    while (speed > 0 && angle != targetAngle) {
        const float left = targetAngle - angle;
        // Cutting the step to what is left keeps the angle from swinging past the target.
        const float step = std::min(std::abs(left), speed * GetWorld().GetTime().Delta());
        angle += std::copysign(step, left);
        Object().SetLocalRotation(FromEuler({0, angle, 0}));
        co_await NextFrame();
    }
    Object().SetLocalRotation(FromEuler({0, targetAngle, 0}));
}

} // namespace Tovak
