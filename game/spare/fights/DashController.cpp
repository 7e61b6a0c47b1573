/*
 * Carries a figure along one straight line for dashDuration. DashSetup stores the direction and
 * StartDash then runs a routine that turns the figure, moves it once a frame and keeps the
 * animator's flag set meanwhile. _Reset breaks this off at any point.
 */
#include "game/spare/fights/DashController.h"

#include "engine/animation/Animator.h"
#include "engine/content/Fields.h"
#include "engine/log/Log.h"
#include "engine/scene/World.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"
#include "game/core/input/DirectionTranslator.h"
#include "game/spare/fights/ICharacterControllerWrapper.h"

#include <numbers>

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<DashController> registration("DashController");
constexpr NameHash IsDashing = "Dash";

} // namespace

void DashController::Describe(Fields& f)
{
    f("dashDuration", dashDuration)("dashDamage", dashDamage);
    f("dashStartSpeed", dashStartSpeed)("dashMaxSpeed", dashMaxSpeed);
}

void DashController::OnStart()
{
    animator = Find<Animator>();
    characterController = Find<ICharacterControllerWrapper>();
}

void DashController::StartDash()
{
    StartRoutine(Dash());
}

void DashController::_Reset()
{
    animator->SetBool(IsDashing, false);
    // A stopped routine never reaches its own last lines, which is why the flag is cleared here
    // too.
    StopAllRoutines();
}

Routine DashController::Dash()
{
    Log::Info("Dash Started!");
    animator->SetBool(IsDashing, true);
    const SceneObject& camera = Service<IMasterManagerService>().GetVirtualCamera();
    // The camera is read once, so turning it during the dash does not bend the way.
    const DirectionTranslator translator(camera.Forward(), camera.Right());
    const Vec3 way = translator.GetDirection(dashDirection.x, dashDirection.z);
    GetTransform().LookAt(GetTransform().Position() + way);
    // Takes the length out, so a half-tilted stick dashes as fast as a full one.
    const Vec3 heading = Normalized(way);
    for (float t = 0; t < dashDuration; t += GetWorld().GetTime().Delta()) {
        // Half a sine wave: 0 at the start, 1 midway and back to 0. With the default speeds that
        // is 6, then 14, then 6 again, or about 5.5 units travelled in half a second.
        const float swell = std::sin(t / dashDuration * std::numbers::pi_v<float>);
        const float speed = dashStartSpeed + swell * (dashMaxSpeed - dashStartSpeed);
        characterController->Move(heading * (speed * GetWorld().GetTime().Delta()));
        co_await NextFrame();
    }
    animator->SetBool(IsDashing, false);
    Log::Info("Dash Finished!");
}

} // namespace Tovak
