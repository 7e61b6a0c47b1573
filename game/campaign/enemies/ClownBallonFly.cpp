#include "engine/content/Fields.h"
#include "engine/scene/World.h"

using namespace Engine;

namespace Tovak {

namespace {

// A balloon that somebody has let go.
class ClownBallonFly : public Component
{
public:
    void Describe(Fields& f) override { f("flySpeed", flySpeed)("maxY", maxY); }
    void OnUpdate() override
    {
        const Vec3 position = GetTransform().Position();
        if (position.y <= maxY)
            GetTransform().SetPosition(position + Up * (flySpeed * GetWorld().GetTime().Delta()));
    }

private:
    float flySpeed = 2; // metres per second
    float maxY = 12;    // in the world
};

const RegisterComponent<ClownBallonFly> registration("ClownBallonFly");

} // namespace

} // namespace Tovak
