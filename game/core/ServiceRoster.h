#pragma once

#include "engine/scene/SceneObject.h"
#include "game/core/ServiceProvider.h"
#include "game/core/Tracker.h"

#include <functional>

namespace Tovak {

// What the rooms of the game offer, gathered first and then registered in one order for all: a
// service may ask for those above it while it is made.
class ServiceRoster
{
public:
    explicit ServiceRoster(const Engine::SceneObject& root) : root_(root) {}

    // An object of its own, which Make returns when its turn comes.
    template <class T> void Add(std::function<std::shared_ptr<T>()> Make)
    {
        AddEntry<T>([Make = std::move(Make)] { ServiceProvider::AddOrReplaceService<T>(Make()); });
    }
    // An object of the scene.
    template <class T> void Add(T* service)
    {
        AddEntry<T>([service] { ServiceProvider::AddOrReplaceService<T>(service); });
    }
    // A component on the game's root object, or below it.
    template <class T> void AddComponent() { Add(root_.FindInChildren<T>()); }

    template <class... Marker> static void AddTrackers()
    {
        (ServiceProvider::AddOrReplaceService<ITracker<Marker>>(std::make_shared<Tracker<Marker>>()), ...);
    }

    // Those that are not named come last, as they were added.
    template <class... T> void RegisterInOrder()
    {
        (Register(typeid(Key<T>)), ...);
        for (const Entry& entry : std::exchange(entries_, {}))
            entry.Register();
    }

private:
    template <class T> struct Key // stands for interfaces that are only declared
    {
    };
    struct Entry
    {
        std::type_index type;
        std::function<void()> Register;
    };

    template <class T> void AddEntry(std::function<void()> Register)
    {
        entries_.push_back({typeid(Key<T>), std::move(Register)});
    }
    void Register(std::type_index type);

    const Engine::SceneObject& root_;
    std::vector<Entry> entries_;
};

} // namespace Tovak
