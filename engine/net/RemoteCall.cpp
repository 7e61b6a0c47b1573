#include "engine/net/RemoteCall.h"

#include "engine/log/Log.h"
#include "engine/net/MatchPeer.h"
#include "engine/net/NameHash.h"

#include <algorithm>
#include <map>
#include <stdexcept>

namespace Engine {

namespace {

void WarnOfCaller(const std::string& call)
{
    Log::Warning("A remote call was refused: " + call + " isn't this peer's to make");
}

std::map<uint32_t, const RunnerCallBase*>& RunnerCalls()
{
    static std::map<uint32_t, const RunnerCallBase*> calls;
    return calls;
}

} // namespace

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
    owner_->GetRunner().RunAsSender(body);
}

RunnerCallBase::RunnerCallBase(const char* name, Caller allowed)
    : name_(name), hash_(NameHash(name)), allowed_(allowed)
{
    if (!RunnerCalls().emplace(hash_, this).second)
        throw std::logic_error(std::string("two remote calls are named ") + name);
}

RunnerCallBase::~RunnerCallBase()
{
    RunnerCalls().erase(hash_);
}

const RunnerCallBase* RunnerCallBase::Find(uint32_t hash)
{
    const auto found = RunnerCalls().find(hash);
    return found == RunnerCalls().end() ? nullptr : found->second;
}

bool RunnerCallBase::IsHere(const Runner& runner, PlayerRef target) const
{
    return runner.IsRunning() && (target ? target == runner.LocalPlayer() : runner.IsServer());
}

bool RunnerCallBase::CanSend(const Runner& runner, PlayerRef target) const
{
    if (allowed_ == Caller::StateAuthority && !runner.IsServer())
        WarnOfCaller(name_);
    else if (runner.IsRunning() && runner.peer_->CanReach(target))
        return true;
    else
        Log::Info(std::string(name_) + ": " + (target ? target.Text() : "the server") + " can't be reached");
    return false;
}

std::vector<uint8_t> RunnerCallBase::Begin(const Runner& runner) const
{
    return runner.peer_->BeginCall(hash_);
}

void RunnerCallBase::Send(Runner& runner, PlayerRef target, const std::vector<uint8_t>& message) const
{
    runner.peer_->Send(target, message);
}

std::vector<PlayerRef> RunnerCallBase::Others(const Runner& runner) const
{
    std::vector<PlayerRef> others = runner.Players();
    std::erase(others, runner.LocalPlayer());
    return others;
}

void RunnerCallBase::RunHere(Runner& runner, const std::function<void()>& body)
{
    runner.RunAsSender(body);
}

} // namespace Engine
