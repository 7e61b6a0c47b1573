#pragma once

#include "engine/scene/ComponentType.h"
#include "engine/scene/Ref.h"
#include "engine/scene/Routine.h"

#include <cstdint>

namespace Engine {

class Collider;
class Fields;
class SceneObject;
class Transform;
class World;
struct Contact;

// One behaviour of a scene object. Override the hooks you need: only those are ever called.
class Component : public Trackable
{
public:
    Component() = default;
    Component(const Component&) = delete;

    // In the order of its life. Created: once, when its object is first active.
    virtual void OnCreated() {}
    virtual void OnEnabled() {}
    virtual void OnStart() {} // once, before its first frame
    virtual void OnPhysicsStep() {}
    virtual void OnUpdate() {}
    virtual void OnLateUpdate() {}
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}

    // Volumes that only notice, and solid contacts. `other` is the other object's collider.
    virtual void OnTriggerEnter(Collider& other);
    virtual void OnTriggerStay(Collider& other);
    virtual void OnTriggerExit(Collider& other);
    virtual void OnContactEnter(const Contact& contact);
    virtual void OnContactStay(const Contact& contact);
    virtual void OnContactExit(const Contact& contact);

    // Its object got another parent, or another place among its siblings. Inactive ones hear of it too.
    virtual void OnTreeChanged(SceneObject* parentBefore, bool keptWorldPose);

    virtual void OnApplicationPause(bool paused);
    virtual void OnApplicationFocus(bool focused);
    virtual void OnApplicationQuit() {}

    // Names the fields that content sets.
    virtual void Describe(Fields& fields);

    SceneObject& Object() const { return *object_; }
    Transform& GetTransform() const;
    World& GetWorld() const;
    const ComponentType& Type() const { return *type_; }

    // The component's own switch. Switching it off does not stop its routines.
    bool IsEnabled() const { return enabled_; }
    void SetEnabled(bool enabled);
    bool IsActiveAndEnabled() const;
    // Takes this component alone off its object; its memory stands until the frame ends.
    void Remove();

    // First component of a class or interface on the same object, on its children (their children
    // included), on its parents (itself included). Inactive ones count unless said otherwise.
    template <class T> T* Find() const;
    template <class T> T* FindInChildren(bool inactiveToo = true) const;
    template <class T> T* FindInParents() const;

    RoutineHandle StartRoutine(Routine routine);
    void StopAllRoutines();

private:
    friend class Routines;
    friend class SceneObject;
    friend class World;

    const ComponentType* type_ = nullptr;
    SceneObject* object_ = nullptr;
    RoutineRun* routines_ = nullptr;
    uint64_t order_ = 0; // when it was made: the order of every hook
    bool enabled_ = true;
    bool created_ = false;
    bool running_ = false; // between OnEnabled and OnDisabled
    bool started_ = false;
    bool listed_ = false;
    bool destroyed_ = false;
};

namespace Detail {

// A hook counts as overridden when its name leads anywhere but to Component. One that is not
// accessible, or ambiguous, was written by somebody, so it counts too.
template <class T, class Method> constexpr bool IsOwn(Method)
{
    return true;
}

#define ENGINE_OVERRIDES(Class, Name)                                                                        \
    ([]<class T_>() constexpr {                                                                              \
        if constexpr (requires { &T_::Name; })                                                               \
            return !std::is_same_v<decltype(&T_::Name), decltype(&Component::Name)>;                         \
        else                                                                                                 \
            return true;                                                                                     \
    }.template operator()<Class>())

template <class T> constexpr unsigned HooksOf()
{
    const auto bit = [](bool overridden, Hook hook) {
        return overridden ? 1u << static_cast<unsigned>(hook) : 0u;
    };
    return bit(ENGINE_OVERRIDES(T, OnUpdate), Hook::Update) |
           bit(ENGINE_OVERRIDES(T, OnLateUpdate), Hook::LateUpdate) |
           bit(ENGINE_OVERRIDES(T, OnPhysicsStep), Hook::PhysicsStep) |
           bit(ENGINE_OVERRIDES(T, OnApplicationPause), Hook::ApplicationPause) |
           bit(ENGINE_OVERRIDES(T, OnApplicationFocus), Hook::ApplicationFocus) |
           bit(ENGINE_OVERRIDES(T, OnApplicationQuit), Hook::ApplicationQuit) |
           bit(ENGINE_OVERRIDES(T, OnStart), Hook::Start) |
           bit(ENGINE_OVERRIDES(T, OnTriggerEnter), Hook::TriggerEnter) |
           bit(ENGINE_OVERRIDES(T, OnTriggerStay), Hook::TriggerStay) |
           bit(ENGINE_OVERRIDES(T, OnTriggerExit), Hook::TriggerExit) |
           bit(ENGINE_OVERRIDES(T, OnContactEnter), Hook::ContactEnter) |
           bit(ENGINE_OVERRIDES(T, OnContactStay), Hook::ContactStay) |
           bit(ENGINE_OVERRIDES(T, OnContactExit), Hook::ContactExit);
}
#undef ENGINE_OVERRIDES

template <class T> constexpr int CreationOrderOf()
{
    if constexpr (requires { T::CreationOrder; })
        return T::CreationOrder;
    else
        return 0;
}

} // namespace Detail

template <class T> ComponentType& ComponentType::Of()
{
    static ComponentType type = [] {
        ComponentType made;
        made.name = ReadableName(typeid(T));
        made.info = &typeid(T);
        made.hooks = Detail::HooksOf<T>();
        made.creationOrder = Detail::CreationOrderOf<T>();
        if constexpr (std::is_default_constructible_v<T>)
            made.make = []() -> Component* { return new T; };
        else
            made.make = nullptr;
        return made;
    }();
    return type;
}

template <class T> T* ComponentType::Cast(Component* component) const
{
    const auto number = static_cast<size_t>(InterfaceNumber<T>());
    if (number >= offsets_.size())
        offsets_.resize(number + 1, Unknown);
    std::ptrdiff_t& offset = offsets_[number];
    if (offset == Unknown) {
        T* found = dynamic_cast<T*>(component);
        offset = found ? reinterpret_cast<char*>(found) - reinterpret_cast<char*>(component) : Absent;
    }
    return offset == Absent ? nullptr : reinterpret_cast<T*>(reinterpret_cast<char*>(component) + offset);
}

} // namespace Engine

#include "engine/scene/SceneObject.h"
