/*
 * Glides after a target by a damped spring and shakes the lens on top of that. Each late update
 * refreshes the goal while there is a target, moves the camera, and only then shakes the first
 * child. The shake touches just the child's local position, so the spring's own state, position
 * and velocity, is never disturbed by it. Without a target the last goal stays in force.
 */
#include "game/spare/cameras/CameraController.h"

#include "engine/content/Fields.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ServiceProvider.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<CameraController> registration("CameraController");
}

void CameraController::OnCreated()
{
    // With the goal at its own position, a camera that has no target yet stays where it is.
    startPosition = followedPoint = GetTransform().Position();
}

void CameraController::OnStart()
{
    Service<IEventAggregator>().Subscribe<OnMapStartEventArgs>(this);
}

void CameraController::OnLateUpdate()
{
    const float seconds = GetWorld().GetTime().Delta();
    if (targetTransform)
        followedPoint = FollowedPoint();
    Follow(seconds);
    if (GetWorld().System<Engine::Input>().WasPressed(Engine::Key::A))
        Shake();
    if (shakeTimer > 0)
        ShakeLens(seconds);
}

// A critically damped spring, pulled no harder than its speed limit allows.
void CameraController::Follow(float seconds)
{
    const float stiffness = 2 / std::max(respondDelay, 0.0001f);
    const Engine::Vec3 position = GetTransform().Position();
    const Engine::Vec3 way = position - followedPoint;
    // Caps the distance the spring feels: at 50 metres per second and 0.3 seconds that is 15
    // metres, so a camera 40 metres away is pulled as if it were 15 away.
    const float longest = maxMoveSpeed * respondDelay, length = Engine::Length(way);
    const Engine::Vec3 pull = length > longest ? way * (longest / length) : way;
    const Engine::Vec3 push = velocity + pull * stiffness;
    // This is the spring's exact solution over the frame, not a small step, so a long frame cannot
    // make it swing out of control. A frame of zero seconds gives 1 here and changes nothing.
    const float rest = std::exp(-stiffness * seconds);
    velocity = (velocity - push * (stiffness * seconds)) * rest;
    GetTransform().SetPosition(position - pull + (pull + push * seconds) * rest);
}

void CameraController::ShakeLens(float seconds)
{
    shakeTimer -= seconds;
    if (Object().ChildCount() == 0)
        return;
    Engine::SceneObject& lens = Object().Child(0);
    // The timer must be at most one frame long here, which includes below zero, so the lens is
    // centred before OnLateUpdate stops calling.
    if (shakeTimer <= seconds) {
        lens.SetLocalPosition({});
        return;
    }
    const Engine::Vec3 point = GetWorld().GetRandom().InSphere() * currentShakePower;
    lens.SetLocalPosition({point.x, point.y, 0});
    // Fades evenly for the next frame: with 0.5 metres over 0.4 seconds, 0.1 seconds left give
    // 0.125.
    currentShakePower = shakePower * Engine::Clamp01(shakeTimer / shakeDuration);
}

void CameraController::Shake()
{
    shakeTimer = shakeDuration;
    currentShakePower = shakePower;
}

void CameraController::Init(Engine::SceneObject& target)
{
    SetTarget(target);
    followedPoint = FollowedPoint();
}

void CameraController::SetTarget(Engine::SceneObject& target)
{
    targetTransform = target;
}

Engine::Vec3 CameraController::FollowedPoint() const
{
    const Engine::Vec3 target = targetTransform->Position() + positionOffset;
    // Keeps the camera's own height, so the y of positionOffset has no effect.
    return {target.x, GetTransform().Position().y, target.z};
}

void CameraController::Handler(const void*, const OnMapStartEventArgs&)
{
    GetTransform().SetPosition(startPosition);
    velocity = {};
}

void CameraController::Describe(Engine::Fields& f)
{
    f("targetTransform", targetTransform)("positionOffset", positionOffset)("maxMoveSpeed", maxMoveSpeed);
    f("respondDelay", respondDelay)("shakePower", shakePower)("shakeDuration", shakeDuration);
}

} // namespace Tovak
