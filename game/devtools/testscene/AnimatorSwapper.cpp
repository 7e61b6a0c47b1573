/*
 * Each press of N hands the animator, looked up once at creation, the next controller from the
 * list of overrides. After the last entry it goes round to the first, and an empty list makes the
 * key do nothing.
 */
#include "engine/animation/Animator.h"
#include "engine/content/Fields.h"
#include "engine/input/Input.h"
#include "engine/scene/World.h"

using namespace Engine;

namespace Tovak {

namespace {

// N gives a figure the next of several ways to move.
class AnimatorSwapper : public Component
{
public:
    void Describe(Fields& f) override { f("overrides", overrides); }
    void OnCreated() override { animator = Find<Animator>(); }
    void OnUpdate() override
    {
        if (overrides.empty() || !GetWorld().System<Input>().WasPressed(Key::N))
            return;
        // The index moves before it is used, so the first press picks entry 1 and not 0: three
        // entries come in the order 1, 2, 0.
        index = (index + 1) % overrides.size();
        animator->SetController(overrides[index]);
    }

private:
    std::vector<std::shared_ptr<AnimatorOverride>> overrides;
    Ref<Animator> animator;
    size_t index = 0;
};

const RegisterComponent<AnimatorSwapper> registration("AnimatorSwapper");

} // namespace

} // namespace Tovak
