#pragma once

#include "engine/net/Caller.h"
#include "engine/net/Runner.h"

namespace Engine {

// A function that runs on another peer and belongs to no object:
//   const RunnerCall<GameInfo> RPC_SendGameInfo("SendGameInfo", Caller::StateAuthority,
//                                               [](Runner& runner, const GameInfo& info) { … });
//   RPC_SendGameInfo(runner, player, info); // player 0 is the server
//   RPC_SendGameInfo.ToAll(runner, info);   // the caller included, last
class RunnerCallBase
{
public:
    RunnerCallBase(const RunnerCallBase&) = delete;
    RunnerCallBase& operator=(const RunnerCallBase&) = delete;

protected:
    RunnerCallBase(const char* name, Caller allowed);
    ~RunnerCallBase();

    bool IsHere(const Runner& runner, PlayerRef target) const;
    bool CanSend(const Runner& runner, PlayerRef target) const; // logs why not
    std::vector<PlayerRef> Others(const Runner& runner) const;
    std::vector<uint8_t> Begin(const Runner& runner) const;
    void Send(Runner& runner, PlayerRef target, const std::vector<uint8_t>& message) const;
    static void RunHere(Runner& runner, const std::function<void()>& body);

private:
    friend class MatchPeer;
    static const RunnerCallBase* Find(uint32_t hash);
    virtual bool Receive(Runner& runner, CallReader& arguments) const = 0;

    const char* name_;
    uint32_t hash_;
    Caller allowed_;
};

template <class... Args> class RunnerCall : public RunnerCallBase
{
public:
    RunnerCall(const char* name, Caller allowed, std::function<void(Runner&, const Args&...)> body)
        : RunnerCallBase(name, Checked<Args...>(allowed)), body_(std::move(body))
    {
    }

    void operator()(Runner& runner, PlayerRef target, const Args&... args) const
    {
        if (runner.IsResimulation())
            return;
        if (IsHere(runner, target))
            RunHere(runner, [&] { body_(runner, args...); });
        else if (CanSend(runner, target))
            Send(runner, target, Message(runner, args...));
    }
    void ToAll(Runner& runner, const Args&... args) const
    {
        if (runner.IsResimulation())
            return;
        for (const PlayerRef player : Others(runner))
            if (CanSend(runner, player))
                Send(runner, player, Message(runner, args...));
        RunHere(runner, [&] { body_(runner, args...); });
    }

private:
    std::vector<uint8_t> Message(Runner& runner, const Args&... args) const
    {
        std::vector<uint8_t> message = Begin(runner);
        CallWriter(message).PutAll(args...);
        return message;
    }
    bool Receive(Runner& runner, CallReader& arguments) const override
    {
        const auto taken = arguments.TakeAll<Args...>();
        if (taken)
            std::apply([&](const Args&... args) { body_(runner, args...); }, *taken);
        return taken.has_value();
    }

    std::function<void(Runner&, const Args&...)> body_;
};

} // namespace Engine
