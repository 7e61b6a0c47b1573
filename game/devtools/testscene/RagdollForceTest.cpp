#include "engine/content/Fields.h"
#include "engine/log/Log.h"
#include "engine/physics/Body.h"
#include "game/campaign/units/RagdollManager.h"
#include "game/devtools/Written.h"
#include "game/devtools/testscene/TestKeys.h"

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
        if (WasTestKeyPressed(GetWorld(), Key::A))
            ragdoll->EnableRagdoll(false);
        if (!WasTestKeyPressed(GetWorld(), Key::Space))
            return;
        Log::Info("sadasdasd");
        ragdoll->EnableRagdoll(true);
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
