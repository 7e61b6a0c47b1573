#include "engine/animation/Animator.h"
#include "engine/animation/AnimatorController.h"
#include "engine/content/Fields.h"
#include "engine/scene/Component.h"

using namespace Engine;

namespace Tovak {

namespace {

// Gives the animator beside it its motions when the object is made.
class AnimatorAssigner : public Component
{
public:
    void OnCreated() override { Find<Animator>()->SetController(controller); }
    void Describe(Fields& f) override { f("controller", controller); }

private:
    std::shared_ptr<AnimatorController> controller;
};

const RegisterComponent<AnimatorAssigner> registration("AnimatorAssigner");

} // namespace

} // namespace Tovak
