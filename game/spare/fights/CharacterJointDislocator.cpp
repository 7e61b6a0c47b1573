/*
 * Unhooks a joint from its body while enabled and hooks it back when disabled.
 */
#include "engine/content/Fields.h"
#include "engine/physics/Joint.h"
#include "engine/scene/SceneObject.h"

using namespace Engine;

namespace Tovak {

namespace {

// Lets a limb hang free while it is enabled.
class CharacterJointDislocator : public Component
{
public:
    void Describe(Fields& f) override { f("connectedRB", connectedRB)("characterJoint", characterJoint); }
    void OnEnabled() override { characterJoint->Connect(nullptr); }
    void OnDisabled() override
    {
        // The joint may already be gone when its object is torn down. An empty connectedRB passes
        // null, which leaves the limb free.
        if (characterJoint)
            characterJoint->Connect(connectedRB.Get());
    }

private:
    Ref<Body> connectedRB;
    Ref<Joint> characterJoint;
};

const RegisterComponent<CharacterJointDislocator> registration("CharacterJointDislocator");

} // namespace

} // namespace Tovak
