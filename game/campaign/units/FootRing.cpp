#include "engine/content/Fields.h"
#include "engine/visual/GroundMarker.h"

using namespace Engine;

namespace Tovak {

namespace {

// The ring at a unit's feet shows only while he stands on the ground: not in the cannon, and not in the air.
class FootRing : public Component
{
public:
    void Describe(Fields& f) override { f("figure", figure); }

    void OnLateUpdate() override
    {
        const bool isShrunk = figure->LocalScale().x < 0.9f;
        Find<GroundMarker>()->SetEnabled(!isShrunk && GetTransform().Position().y < Highest);
    }

private:
    static constexpr float Highest = 0.3f; // metres; all ground is flat

    Ref<SceneObject> figure;
};

const RegisterComponent<FootRing> registration("FootRing");

} // namespace

} // namespace Tovak
