#include "engine/content/Fields.h"
#include "engine/scene/World.h"
#include "engine/visual/Trail.h"

namespace Tovak {

namespace {

// Lets the trail at a weapon's tip show only while it is swung, however fast its wielder runs.
class SwingTrail : public Engine::Component
{
public:
    void OnStart() override { before = Reach(); }
    void OnUpdate() override
    {
        const Engine::Vec3 now = Reach();
        const float way = Engine::Distance(now, std::exchange(before, now));
        if (auto* trail = Find<Engine::Trail>())
            trail->emitting = way > minimumSpeed * GetWorld().GetTime().Delta();
    }
    void Describe(Engine::Fields& f) override { f("minimumSpeed", minimumSpeed); }

private:
    // From the wielder, who is at the top of the tree.
    Engine::Vec3 Reach() const
    {
        const Engine::SceneObject* top = &Object();
        while (top->Parent())
            top = top->Parent();
        return top->ToLocal(GetTransform().Position());
    }

    float minimumSpeed = 7; // metres per second
    Engine::Vec3 before{0};
};

const Engine::RegisterComponent<SwingTrail> registration("SwingTrail");

} // namespace

} // namespace Tovak
