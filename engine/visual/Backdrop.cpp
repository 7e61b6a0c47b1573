#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/scene/Component.h"
#include "engine/visual/Camera.h"

namespace Engine {

namespace {

// Scenery that nobody reaches: made only where a camera looks, which spares a match server more than half
// of a place.
class Backdrop : public Component
{
public:
    void Describe(Fields& f) override
    {
        f("scenery", scenery);
        f.Check(scenery != nullptr, "scenery", "the name of a template");
    }

    void OnStart() override
    {
        if (Camera::Main())
            scenery->Instantiate(&Object());
    }

private:
    std::shared_ptr<Template> scenery;
};

const RegisterComponent<Backdrop> registration("Backdrop");

} // namespace

} // namespace Engine
