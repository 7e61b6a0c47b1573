/*
 * Tries out impulses on a ragdoll. The space key turns the ragdoll on and pushes one chosen body
 * against the object's forward direction, altered by a vector and scaled by a factor; the other
 * key turns the ragdoll off.
 */
#include "engine/content/Fields.h"
#include "engine/input/Input.h"
#include "engine/log/Log.h"
#include "engine/physics/Body.h"
#include "engine/scene/World.h"
#include "game/campaign/units/RagdollManager.h"
#include "game/devtools/Written.h"

using namespace Engine;

namespace Tovak {

namespace {

// The space key throws a limp figure backwards; A lets it stand again.
class RagdollForceTest : public Component
{
public:
    void Describe(Fields& f) override
    {
        f("targetRB", targetRB)("forceFactor", forceFactor)("forceVector", forceVector)("ball", ball);
    }
    void OnStart() override { ragdoll = Find<RagdollManager>(); }
    void OnUpdate() override
    {
        const auto& input = GetWorld().System<Input>();
        // If both keys are pressed in the same update, the ragdoll goes off and then on again, so
        // the throw wins.
        if (input.WasPressed(Key::A))
            ragdoll->EnableRagdoll(false);
        if (!input.WasPressed(Key::Space))
            return;
        Log::Info("sadasdasd");
        ragdoll->EnableRagdoll(true);
        // The minus covers the whole sum, so forceVector is turned round too: forward (0, 0, 1),
        // forceVector (0, 1, 0) and a factor of 10 give (0, -10, -10).
        const Vec3 force = -(GetTransform().Forward() + forceVector) * forceFactor;
        Log::Info(Written(force));
        targetRB->AddImpulse(force);
    }

private:
    Ref<Body> targetRB;
    float forceFactor = 1;
    Vec3 forceVector{0};
    Ref<SceneObject> ball;
    Ref<RagdollManager> ragdoll;
};

const RegisterComponent<RagdollForceTest> registration("RagdollForceTest");

} // namespace

} // namespace Tovak
