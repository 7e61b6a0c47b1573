#pragma once

#include "engine/net/RemoteCall.h"
#include "engine/net/line/TestLine.h"
#include "engine/net/match/MatchPeer.h"
#include "engine/net/state/ReceivedStates.h"
#include "engine/net/state/StateCodec.h"

// A player's line to a server that was changed: its states read well and hold what can't be.
class LyingServer : public Engine::TestLine
{
public:
    // Changes a state before the player sees it.
    using Lie = std::function<void(Engine::MatchState& state)>;
    LyingServer(Engine::TestNetwork& network, Engine::TestLine& server, Lie lie)
        : TestLine(network, server), lie_(std::move(lie))
    {
    }
    bool lies = false;

    bool Receive(Engine::LineEvent& event) override
    {
        using namespace Engine;
        if (!TestLine::Receive(event))
            return false;
        CallReader reader(event.message);
        if (event.message.empty() || reader.Take<MessageKind>() != MessageKind::State)
            return true;
        const auto tick = reader.Take<int32_t>();
        const auto age = reader.Take<uint8_t>();
        const auto spare = reader.Take<int8_t>();
        if (truth_.Take(tick, age ? tick - age : 0, reader.Rest()))
            event.message = Retell(*truth_.Find(tick), spare);
        return true;
    }

private:
    std::vector<uint8_t> Retell(Engine::MatchState state, int8_t spare)
    {
        if (lies)
            lie_(state);
        std::vector<uint8_t> message;
        Engine::CallWriter writer(message);
        writer.Put(Engine::MessageKind::State);
        writer.Put(state.tick);
        writer.Put(uint8_t{0}); // builds on nothing: the player doesn't have the true ones
        writer.Put(spare);
        Engine::StateWriter differences(message);
        for (size_t i = 0; i < state.words.size(); ++i)
            differences.Write(i, 0, state.words[i]);
        differences.End();
        return message;
    }

    Engine::ReceivedStates truth_;
    Lie lie_;
};
