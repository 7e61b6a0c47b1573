/*
 * Keeps one copy of a template at this object's position. The first is made at the start;
 * afterwards each update checks whether the copy still exists and, if not, makes the next one at
 * once, without delay or limit.
 */
#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/scene/SceneObject.h"

using namespace Engine;

namespace Tovak {

namespace {

// Replaces its one object whenever that is gone.
class InfinitSpawner : public Component
{
public:
    void Describe(Fields& f) override
    {
        f("prefab", prefab);
        f.Check(prefab != nullptr, "prefab", "the template to spawn");
    }
    void OnStart() override { Spawn(); }
    void OnUpdate() override
    {
        if (!activeSpawn)
            Spawn();
    }

private:
    void Spawn() { activeSpawn = prefab->Instantiate(GetTransform().Position(), NoRotation); }

    std::shared_ptr<Template> prefab;
    Ref<SceneObject> activeSpawn;
};

const RegisterComponent<InfinitSpawner> registration("InfinitSpawner");

} // namespace

} // namespace Tovak
