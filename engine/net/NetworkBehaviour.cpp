#include "engine/net/NetworkBehaviour.h"

#include "engine/net/Networked.h"
#include "engine/net/match/MatchPeer.h"

#include <stdexcept>

namespace Engine {

NetworkedProperty::NetworkedProperty(NetworkBehaviour* owner, const char* name, size_t words,
                                     ChangeCallback changed)
    : owner_(owner), first_(owner->wordCount_), number_(static_cast<uint16_t>(owner->properties_.size()))
{
    owner->properties_.push_back({name, first_, static_cast<uint16_t>(words), changed});
    owner->wordCount_ = static_cast<uint16_t>(owner->wordCount_ + words);
}

void NetworkedProperty::RaiseNotSpawned() const
{
    throw std::logic_error(std::string(owner_->properties_[number_].name) +
                           " was used before its object was spawned");
}

std::string NetworkBehaviour::Layout() const
{
    std::string layout;
    for (const Property& property : properties_)
        layout += std::string(" ") + property.name + " " + std::to_string(property.count);
    return layout + " " + std::to_string(calls_.size()) + "\n";
}

NetworkObject& NetworkBehaviour::GetNetworkObject() const
{
    if (!networkObject_)
        throw std::logic_error(Type().name + " asked for its networked object before it was spawned");
    return *networkObject_;
}

Runner& NetworkBehaviour::GetRunner() const
{
    return GetNetworkObject().GetRunner();
}

int32_t NetworkBehaviour::Tick() const
{
    return networkObject_ ? networkObject_->Tick() : 0;
}

NetworkInput NetworkBehaviour::InputNow() const
{
    return networkObject_ && networkObject_->peer_ && networkObject_->owner_
               ? networkObject_->peer_->InputOf(networkObject_->owner_)
               : NetworkInput();
}

bool NetworkBehaviour::HasStateAuthority() const
{
    return networkObject_ && networkObject_->HasStateAuthority();
}

bool NetworkBehaviour::HasInputAuthority() const
{
    return networkObject_ && networkObject_->HasInputAuthority();
}

bool NetworkBehaviour::IsProxy() const
{
    return networkObject_ && networkObject_->IsProxy();
}

ShownWords NetworkBehaviour::FindShown(uint16_t first) const
{
    ShownWords shown;
    if (networkObject_ && networkObject_->peer_ && networkObject_->peer_->FindShown(*networkObject_, shown)) {
        shown.from += place_ + first;
        shown.to += place_ + first;
        return shown;
    }
    return {words_ + first, words_ + first, 0, Tick(), Tick()};
}

} // namespace Engine
