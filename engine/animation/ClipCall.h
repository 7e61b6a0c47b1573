#pragma once

#include "engine/scene/SceneObject.h"

#include <functional>
#include <memory>
#include <string>

namespace Engine {

class Asset;

// Lets animation clips call a component's operation at a moment of the motion:
//   const ClipCall<EnemyAttack> call("OnApplyAttack", &EnemyAttack::OnApplyAttack);
// The class may be an interface. The operation takes nothing, or the asset that the clip's event
// names (`void PlayAudioClip(std::shared_ptr<SoundClip> clip)`).
class ClipCalls
{
public:
    // Calls the operation on every component that offers it, on the animator's object or, when
    // there is none, on its nearest parent with one. False when nobody has it.
    static bool Run(SceneObject& animated, const std::string& name, const std::shared_ptr<Asset>& asset);
    static bool IsKnown(const std::string& name);

protected:
    using Caller = std::function<bool(SceneObject&, const std::shared_ptr<Asset>&)>;
    static void Register(std::string name, Caller caller);
};

template <class T> class ClipCall : ClipCalls
{
public:
    ClipCall(std::string name, void (T::*operation)())
    {
        Register(std::move(name), [operation](SceneObject& object, const std::shared_ptr<Asset>&) {
            return ForEach(object, [operation](T& component) { (component.*operation)(); });
        });
    }
    template <class Kind> ClipCall(std::string name, void (T::*operation)(std::shared_ptr<Kind>))
    {
        Register(std::move(name), [operation](SceneObject& object, const std::shared_ptr<Asset>& asset) {
            return ForEach(object, [operation, &asset](T& component) {
                (component.*operation)(std::dynamic_pointer_cast<Kind>(asset));
            });
        });
    }

private:
    template <class Call> static bool ForEach(SceneObject& object, Call call)
    {
        const std::vector<T*> found = object.FindAll<T>();
        const std::vector<Ref<T>> standing(found.begin(), found.end()); // one may destroy the next
        for (const Ref<T>& component : standing)
            if (component)
                call(*component);
        return !found.empty();
    }
};

} // namespace Engine
