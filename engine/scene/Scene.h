#pragma once

#include "engine/scene/Trackable.h"

#include <string>
#include <vector>

namespace Engine {

class SceneObject;
class World;

// A set of objects that come and go together.
class Scene : public Trackable
{
public:
    const std::string& Name() const { return name_; }
    World& GetWorld() const { return world_; }
    const std::vector<SceneObject*>& Roots() const { return roots_; }
    SceneObject* FindObject(std::string_view path) const; // "Root/Child"; none when there is none
    SceneObject& AddObject(std::string name, bool active = true);
    size_t CountObjects() const;

private:
    friend class SceneObject;
    friend class World;
    Scene(World& world, std::string name) : world_(world), name_(std::move(name)) {}

    World& world_;
    std::string name_;
    std::vector<SceneObject*> roots_;
};

} // namespace Engine
