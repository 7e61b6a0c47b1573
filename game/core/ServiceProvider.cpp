/*
 * Maps an interface type to one service, and disposes the old object before its entry is replaced
 * or erased. Lookups treat an entry whose object is gone like a missing one.
 */
#include "game/core/ServiceProvider.h"

#include "engine/scene/World.h"
#include "game/core/Retire.h"
#include "game/core/TypeName.h"

namespace Tovak {

ServiceProvider& ServiceProvider::Get()
{
    return Engine::World::Get().System<ServiceProvider>();
}

bool ServiceProvider::Exists()
{
    return Engine::World::Exists();
}

void ServiceProvider::Set(std::type_index type, Entry entry)
{
    // Disposed while it can still be found: its last deeds may look it up.
    if (const auto found = entries_.find(type); found != entries_.end())
        Discard(found->second);
    entries_.insert_or_assign(type, std::move(entry));
}

void ServiceProvider::Remove(std::type_index type)
{
    const auto found = entries_.find(type);
    if (found == entries_.end())
        return;
    Discard(found->second);
    // Erased by key, because Dispose may have changed the map and left the iterator stale.
    entries_.erase(type);
}

void ServiceProvider::Discard(Entry& entry)
{
    // Keeps the object alive through its own Dispose, even if that call removes the entry; the
    // entry is not read afterwards.
    const std::shared_ptr<void> owned = entry.owned;
    if (entry.IsAlive())
        entry.service->Dispose();
    Retire(owned);
}

IService* ServiceProvider::Find(std::type_index type) const
{
    const auto found = entries_.find(type);
    return found != entries_.end() && found->second.IsAlive() ? found->second.service : nullptr;
}

void ServiceProvider::RaiseMissing(const std::type_info& type)
{
    throw std::runtime_error("Could not locate service-> " + FullNameOf(type));
}

} // namespace Tovak
