#pragma once

#include "engine/scene/System.h"
#include "game/core/IService.h"
#include "game/core/KnownLife.h"

#include <memory>
#include <typeindex>
#include <unordered_map>

namespace Tovak {

// The one registry of services, by their interface. Look a service up where you use it, and hold
// it no longer than the call: another may take its place. Lives as long as the world.
class ServiceProvider : public Engine::System
{
public:
    // While the services go, nobody finds them any more.
    ~ServiceProvider() override { const auto going = std::exchange(entries_, {}); }
    int Order() const override { return 1000; } // made within a frame, it must not shift the others

    // An object that the registry keeps alive. The object that stood there is disposed first.
    template <class T> static void AddOrReplaceService(std::shared_ptr<T> service)
    {
        IService* object = service.get();
        Get().Set(typeid(T), {object, std::move(service), {}});
    }
    // A scene component: its scene owns it, and its entry reads as empty once it is destroyed.
    template <class T> static void AddOrReplaceService(T* service)
    {
        Get().Set(typeid(T), {service, nullptr, KnownLife(service)});
    }
    template <class T> static void RemoveService() { Get().Remove(typeid(T)); }

    // Raises when there is none: a fault in the order of registration or a missing component.
    template <class T> static T& GetService()
    {
        if (IService* service = Get().Find(typeid(T)))
            return static_cast<T&>(*service);
        RaiseMissing(typeid(T));
    }
    // For code that may run before a service comes or after it went.
    template <class T> static T* FindService()
    {
        return Exists() ? static_cast<T*>(Get().Find(typeid(T))) : nullptr;
    }
    // True also for an entry whose object is missing.
    template <class T> static bool ContainsService()
    {
        return Exists() && Get().entries_.contains(typeid(T));
    }

private:
    struct Entry
    {
        IService* service;
        std::shared_ptr<void> owned;
        KnownLife life;
        bool IsAlive() const { return service && !life.IsOver(); }
    };

    static ServiceProvider& Get();
    static bool Exists();
    void Set(std::type_index type, Entry entry);
    void Remove(std::type_index type);
    void Discard(Entry& entry);
    IService* Find(std::type_index type) const;
    [[noreturn]] static void RaiseMissing(const std::type_info& type);

    std::unordered_map<std::type_index, Entry> entries_;
};

// The short way to a service that must be there.
template <class T> T& Service()
{
    return ServiceProvider::GetService<T>();
}

} // namespace Tovak
