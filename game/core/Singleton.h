#pragma once

#include "engine/log/Log.h"
#include "engine/scene/World.h"
#include "game/core/TypeName.h"

namespace Tovak {

// Base of a manager that there is one of: `class SoundManager : public Singleton<SoundManager>`.
// Main thread only, as all of the scene.
template <class T> class Singleton : public Engine::Component
{
public:
    // Finds it in the loaded scenes, or makes it. None once it was destroyed or the game quits.
    static T* Instance()
    {
        Slot& slot = Engine::World::Get().System<Slot>();
        if (slot.isShuttingDown) {
            Engine::Log::Warning("[Singleton] Instance '" + FullNameOf(typeid(T)) +
                                 "' already destroyed. Returning null.");
            return nullptr;
        }
        if (!slot.instance)
            slot.instance = Engine::World::Get().Find<T>();
        if (!slot.instance) {
            Engine::SceneObject& object =
                Engine::World::Get().AddObject(FullNameOf(typeid(T)) + " (Singleton)");
            object.Persist();
            slot.instance = object.AddComponent<T>();
        }
        return slot.instance.Get();
    }

    // Who overrides these replaces the shut-down mark.
    void OnApplicationQuit() override { ShutDown(); }
    void OnDestroyed() override { ShutDown(); }

private:
    struct Slot : Engine::System
    {
        int Order() const override { return 1000; }
        Engine::Ref<T> instance;
        bool isShuttingDown = false;
    };
    static void ShutDown() { Engine::World::Get().System<Slot>().isShuttingDown = true; }
};

} // namespace Tovak
