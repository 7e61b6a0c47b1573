#include "engine/net/RemoteCall.h"

#include "engine/net/match/MatchPeer.h"

namespace Engine {

RemoteCallBase::RemoteCallBase(NetworkBehaviour* owner, Caller allowed)
    : owner_(owner), allowed_(allowed), number_(static_cast<uint8_t>(owner->calls_.size()))
{
    owner->calls_.push_back(this);
}

bool RemoteCallBase::IsAllowed(PlayerRef caller) const
{
    switch (allowed_) {
    case Caller::StateAuthority:
        return !owner_->HasStateAuthority(); // it came here, so the server sent it unless we are the server
    case Caller::InputAuthority:
        return caller && caller == owner_->GetNetworkObject().InputAuthority();
    case Caller::Anyone:
        break;
    }
    return true;
}

RemoteCallBase::Route RemoteCallBase::FindRoute() const
{
    const Runner& runner = owner_->GetRunner();
    if (runner.IsResimulation())
        return {};
    const bool server = owner_->HasStateAuthority();
    const bool allowed = allowed_ == Caller::Anyone ||
                         (allowed_ == Caller::StateAuthority ? server : owner_->HasInputAuthority());
    if (!allowed || (!server && owner_->GetNetworkObject().IsPredictedSpawn())) {
        WarnOfCaller("number " + std::to_string(number_) + " of " + owner_->Type().name);
        return {};
    }
    return {allowed_ == Caller::StateAuthority || !server, server};
}

std::vector<uint8_t> RemoteCallBase::Begin() const
{
    const NetworkObject& object = owner_->GetNetworkObject();
    return object.peer_->BeginCall(object, object.PlaceOf(*owner_), number_);
}

void RemoteCallBase::Send(std::vector<uint8_t> message) const
{
    MatchPeer& peer = *owner_->GetNetworkObject().peer_;
    if (!peer.IsServer())
        peer.Send({}, message);
    else
        for (const PlayerRef player : peer.Players())
            if (player != peer.LocalPlayer())
                peer.Send(player, message);
}

void RemoteCallBase::RunHere(const std::function<void()>& body) const
{
    Runner& runner = owner_->GetRunner();
    runner.RunAs(runner.LocalPlayer(), body);
}

} // namespace Engine
