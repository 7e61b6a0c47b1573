#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Transform.h"

#include <memory>
#include <string>

namespace Engine {

class Scene;

// A thing in a scene: a name, a place, children and components. Made by World or by a template,
// owned by its scene; hold it in a Ref.
class SceneObject final : public Trackable, public Transform
{
public:
    const std::string& Name() const { return name_; }
    void SetName(std::string name) { name_ = std::move(name); }
    // "Root/Arm/Hand", for messages.
    std::string Path() const;
    Scene& GetScene() const { return *scene_; }
    World& GetWorld() const;

    // The tree
    SceneObject* Parent() const { return static_cast<SceneObject*>(above_); }
    // None detaches it within its scene. The world pose stays unless told otherwise.
    void SetParent(SceneObject* parent, bool keepWorldPose = true);
    size_t ChildCount() const { return below_.size(); }
    SceneObject& Child(size_t index) const { return static_cast<SceneObject&>(*below_[index]); }
    std::vector<SceneObject*> Children() const;          // a copy, so that a loop may change the tree
    SceneObject* FindChild(std::string_view path) const; // "Arm/Hand"; none when there is none
    SceneObject& AddChild(std::string name, bool active = true);
    size_t SiblingIndex() const;
    void SetSiblingIndex(size_t index); // too large an index means last
    void MoveToScene(Scene& scene);     // detaches from its parent
    void Persist();                     // keeps it when other scenes are loaded or unloaded

    // Its own switch, and whether it and all its parents are on. Switching on creates and enables
    // within the call; switching off disables and ends every routine below for good.
    bool IsActiveSelf() const { return activeSelf_; }
    bool IsActive() const { return active_; }
    void SetActive(bool active);

    // From this call on references to it, its children and its components read as none;
    // the memory stands until the frame ends.
    void Destroy();
    void DestroyAfter(float seconds); // game time
    bool IsDestroyed() const { return destroyed_; }

    template <class T, class... Args> T& AddComponent(Args&&... args)
    {
        auto component = std::make_unique<T>(std::forward<Args>(args)...);
        T& made = *component;
        Adopt(ComponentType::Of<T>(), std::move(component));
        return made;
    }
    Component& AddComponent(const ComponentType& type);
    const std::vector<std::unique_ptr<Component>>& Components() const { return components_; }

    // By class or interface. Children include the object itself, in hierarchy order.
    template <class T> T* Find() const
    {
        for (const auto& component : components_)
            if (!component->destroyed_)
                if (T* found = component->type_->template Cast<T>(component.get()))
                    return found;
        return nullptr;
    }
    template <class T> std::vector<T*> FindAll() const
    {
        std::vector<T*> found;
        CollectOwn(found);
        return found;
    }
    template <class T> T* FindInChildren(bool inactiveToo = true) const
    {
        if (!inactiveToo && !active_)
            return nullptr;
        if (T* found = Find<T>())
            return found;
        for (const Transform* child : below_)
            if (T* found = static_cast<const SceneObject*>(child)->FindInChildren<T>(inactiveToo))
                return found;
        return nullptr;
    }
    template <class T> T* FindInParents() const
    {
        for (const SceneObject* object = this; object; object = object->Parent())
            if (T* found = object->Find<T>())
                return found;
        return nullptr;
    }
    template <class T> std::vector<T*> FindAllInChildren(bool inactiveToo = true) const
    {
        std::vector<T*> found;
        Collect(found, inactiveToo);
        return found;
    }
    template <class T> void Collect(std::vector<T*>& found, bool inactiveToo) const
    {
        if (!inactiveToo && !active_)
            return;
        CollectOwn(found);
        for (const Transform* child : below_)
            static_cast<const SceneObject*>(child)->Collect(found, inactiveToo);
    }

    ~SceneObject() override;

private:
    friend class Component;
    friend class Scene;
    friend class World;

    SceneObject(Scene& scene, std::string name, bool active);
    void Adopt(const ComponentType& type, std::unique_ptr<Component> component);
    void Attach(SceneObject* parent);
    void Detach();
    void TellTreeChanged(SceneObject* parentBefore, bool keptWorldPose);
    void SetSceneBelow(Scene& scene);
    void UpdateActive(); // after its own switch or its parent changed
    void GatherActivated(std::vector<Component*>& activated);
    void Deactivate();
    void EndComponents();

    template <class T> void CollectOwn(std::vector<T*>& found) const
    {
        for (const auto& component : components_)
            if (!component->destroyed_)
                if (T* match = component->type_->template Cast<T>(component.get()))
                    found.push_back(match);
    }

    std::string name_;
    Scene* scene_;
    std::vector<std::unique_ptr<Component>> components_;
    bool activeSelf_;
    bool active_ = false;
    bool destroyed_ = false;
};

// For references in content: the object itself, or its component of this kind.
template <class T> T* PartOf(SceneObject* object)
{
    if constexpr (std::is_same_v<T, SceneObject>)
        return object;
    else
        return object->Find<T>();
}

template <class T> T* Component::Find() const
{
    return object_->Find<T>();
}
template <class T> T* Component::FindInChildren(bool inactiveToo) const
{
    return object_->FindInChildren<T>(inactiveToo);
}
template <class T> T* Component::FindInParents() const
{
    return object_->FindInParents<T>();
}

} // namespace Engine
