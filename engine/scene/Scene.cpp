#include "engine/scene/Scene.h"

#include "engine/scene/SceneObject.h"
#include "engine/scene/World.h"

#include <algorithm>

namespace Engine {

SceneObject* Scene::FindObject(std::string_view path) const
{
    const size_t slash = path.find('/');
    const std::string_view first = path.substr(0, slash);
    for (SceneObject* root : roots_)
        if (root->Name() == first)
            if (SceneObject* found = slash == path.npos ? root : root->FindChild(path.substr(slash + 1)))
                return found;
    return nullptr;
}

SceneObject& Scene::AddObject(std::string name, bool active)
{
    auto* object = new SceneObject(*this, std::move(name), active);
    roots_.push_back(object);
    object->UpdateActive();
    return *object;
}

size_t Scene::CountObjects() const
{
    const auto count = [](const SceneObject& object, const auto& self) -> size_t {
        size_t sum = 1;
        for (size_t i = 0; i < object.ChildCount(); ++i)
            sum += self(object.Child(i), self);
        return sum;
    };
    size_t sum = 0;
    for (const SceneObject* root : roots_)
        sum += count(*root, count);
    return sum;
}

} // namespace Engine
