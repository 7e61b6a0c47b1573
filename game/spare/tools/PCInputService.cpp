/*
 * Answers movement and attack queries by asking the engine's input system anew at each call.
 * InputVector() joins the two axis getters, while both dash queries throw, so callers must not ask
 * this service for dashes.
 */
#include "game/spare/tools/PCInputService.h"

#include "engine/input/Input.h"
#include "engine/scene/World.h"

#include <algorithm>
#include <stdexcept>

namespace Tovak {

namespace {

Engine::Input& Device()
{
    return Engine::World::Get().System<Engine::Input>();
}

} // namespace

float PCInputService::GetVerticalAxis() const
{
    return Device().Axes().y;
}

float PCInputService::GetHorizontalAxis() const
{
    return Device().Axes().x;
}

Engine::Vec3 PCInputService::InputVector() const
{
    // The vertical axis becomes z: axes of x 1 and y 0.5 give {1, 0, 0.5}.
    return {GetHorizontalAxis(), 0, GetVerticalAxis()};
}

bool PCInputService::IsAttack() const
{
    const auto& touches = Device().Touches();
    // Other fingers do not count, even if they lift.
    return std::any_of(touches.begin(), touches.end(), [](const Engine::Touch& touch) {
        return touch.finger == 0 && touch.phase == Engine::TouchPhase::Up;
    });
}

bool PCInputService::IsDash() const
{
    throw std::logic_error("dashes are not implemented for keyboard and mouse");
}

Engine::Vec3 PCInputService::DashVector() const
{
    throw std::logic_error("dashes are not implemented for keyboard and mouse");
}

} // namespace Tovak
