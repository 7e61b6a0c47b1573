#include "engine/net/RunnerCall.h"

#include "engine/log/Log.h"
#include "engine/net/match/MatchPeer.h"
#include "engine/text/TextHash.h"

#include <map>

namespace Engine {

namespace {

std::map<uint32_t, const RunnerCallBase*>& RunnerCalls()
{
    static std::map<uint32_t, const RunnerCallBase*> calls;
    return calls;
}

} // namespace

RunnerCallBase::RunnerCallBase(const char* name, Caller allowed)
    : name_(name), hash_(TextHash(name)), allowed_(allowed)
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
    runner.RunAs(runner.LocalPlayer(), body);
}

} // namespace Engine
