#include "engine/content/Fields.h"
#include "engine/scene/SceneObject.h"
#include "game/combat/IAttackable.h"

using namespace Engine;

namespace Tovak {

namespace {

// Whoever falls below the map dies.
class KillFloor : public Component
{
public:
    void Describe(Fields& f) override { f("yKillLevel", yKillLevel); }
    void OnLateUpdate() override
    {
        if (GetTransform().Position().y >= yKillLevel)
            return;
        auto* unit = Find<IAttackable>();
        if (unit && !unit->IsDead())
            unit->Kill(Vec3(0));
    }

private:
    float yKillLevel = -5; // metres
};

const RegisterComponent<KillFloor> registration("KillFloor");

} // namespace

} // namespace Tovak
