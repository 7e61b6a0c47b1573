#pragma once

#include "engine/content/Content.h"
#include "engine/net/Runner.h"
#include "engine/scene/World.h"
#include "tests/engine/TempFolder.h"

#include <gtest/gtest.h>

#include <deque>

// Delivers at once, or loses by chance.
struct Wires
{
    struct Side
    {
        std::deque<Engine::LineEvent> events;
    };
    std::vector<std::unique_ptr<Side>> sides; // the server's first
    Engine::Random chance{7};
    float loss = 0;
    size_t largest = 0;
};

class WireLine : public Engine::Line
{
public:
    WireLine(Wires& wires, size_t me) : wires_(wires), me_(me) {}
    void Send(uint32_t end, std::span<const uint8_t> message, bool reliable) override
    {
        wires_.largest = std::max(wires_.largest, message.size());
        if (reliable || wires_.chance.Unit() >= wires_.loss)
            Put(end, {.reliable = reliable, .message = {message.begin(), message.end()}});
    }
    void Disconnect(uint32_t end, Engine::EndReason reason) override
    {
        Put(end, {.kind = Engine::LineEvent::Kind::Ended, .message = {}, .reason = reason});
    }
    bool Receive(Engine::LineEvent& event) override
    {
        auto& events = wires_.sides[me_]->events;
        if (events.empty())
            return false;
        event = std::move(events.front());
        events.pop_front();
        return true;
    }
    void Flush() override {}

private:
    void Put(uint32_t end, Engine::LineEvent event)
    {
        event.end = me_ ? static_cast<uint32_t>(me_) : 1; // a client calls the server 1
        wires_.sides[me_ ? 0 : end]->events.push_back(std::move(event));
    }
    Wires& wires_;
    size_t me_;
};

// A server and its clients as worlds in one process, stepped in turn.
class Match
{
public:
    explicit Match(size_t clients)
    {
        for (size_t i = 0; i <= clients; ++i)
            AddPeer();
    }

    void Frames(int count)
    {
        for (; count > 0; --count)
            for (const auto& peer : peers)
                peer->world.Frame();
    }

    struct Starter : Engine::Component
    {
        Engine::Ref<Engine::Runner> runner;
        std::optional<Engine::EndReason> result;
        Engine::Routine Start(Engine::StartArgs args, std::shared_ptr<Engine::Entrance> entrance)
        {
            const Engine::EndReason reason = co_await runner->Start(args, entrance);
            result = reason;
        }
    };
    struct Peer
    {
        Engine::World world;
        Starter* starter = nullptr;
        Engine::Runner& Runner() { return *starter->runner; }
        template <class T> std::vector<T*> All() { return world.FindAll<T>(); }
    };
    Peer& AddPeer()
    {
        const size_t number = peers.size();
        peers.push_back(std::make_unique<Peer>());
        wires.sides.push_back(std::make_unique<Wires::Side>());
        Peer& peer = *peers.back();
        const Engine::World::Inside inside(peer.world);
        peer.starter = &peer.world.AddObject("Starter").AddComponent<Starter>();
        peer.starter->runner = peer.world.AddObject("Runner").AddComponent<Engine::Runner>();
        if (prepare)
            prepare(peer);
        const Engine::StartArgs args{.mode = number ? Engine::StartMode::Client : Engine::StartMode::Server};
        peer.starter->StartRoutine(peer.starter->Start(
            args, std::make_shared<Engine::Entrance>(std::make_unique<WireLine>(wires, number))));
        if (number)
            wires.sides[0]->events.push_back({.kind = Engine::LineEvent::Kind::Connected,
                                              .end = static_cast<uint32_t>(number),
                                              .message = {}});
        if (number)
            wires.sides[number]->events.push_back(
                {.kind = Engine::LineEvent::Kind::Connected, .end = 1, .message = {}});
        return peer;
    }
    Peer& Server() { return *peers[0]; }
    Peer& Client(size_t number) { return *peers[number]; } // from 1

    Wires wires;
    std::function<void(Peer&)> prepare;
    std::vector<std::unique_ptr<Peer>> peers;
};
