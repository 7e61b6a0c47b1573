/*
 * Lets network tests run without real connections or waiting. The constructor adds the server,
 * joins the players over a shared TestNetwork and steps 60 frames, so tests begin after the peers
 * have had time to start. Each Peer is a component in its own World that holds the Runner there
 * and starts it in a routine. Tests then spawn objects through a peer, call Frames to let the
 * worlds exchange data, and can compare the outcome with StateOf.
 */
#pragma once

#include "engine/content/Content.h"
#include "engine/content/Template.h"
#include "engine/net/Runner.h"
#include "engine/net/line/TestLine.h"
#include "engine/scene/World.h"

#include <algorithm>
#include <optional>

// A server and its players as worlds in one process, stepped in turn as fast as they can.
class Match
{
public:
    class Peer : public Engine::Component
    {
    public:
        Engine::Ref<Engine::Runner> runner;
        // Stays empty until the runner's Start has finished, so a start still under way can be
        // told from one that ended with a reason.
        std::optional<Engine::EndReason> result; // of the start
        Engine::TestLine* line = nullptr;
        bool sleeps = false; // has no frames, as a process that got no time

        Engine::Routine Start(Engine::StartArgs args, std::shared_ptr<Engine::Entrance> entrance)
        {
            const Engine::EndReason reason = co_await runner->Start(args, entrance);
            result = reason;
        }
        template <class T> std::vector<T*> All() const { return GetWorld().FindAll<T>(true); }
        // Throws unless there is exactly one, naming the number found, so a test fails with a
        // clear message instead of using a missing or arbitrary object.
        template <class T> T& Only() const
        {
            const auto all = All<T>();
            if (all.size() != 1)
                throw std::runtime_error("there are " + std::to_string(all.size()));
            return *all.front();
        }
        Engine::NetworkObject& Spawn(std::string_view what, Engine::PlayerRef owner = {})
        {
            // Several worlds live side by side, and a test calls this from outside their frames,
            // so this peer's world has to be entered first.
            const Engine::World::Inside inside(GetWorld());
            return *runner->Spawn(*Engine::Content::Get<Engine::Template>(what), Engine::Vec3(0),
                                  Engine::NoRotation, owner);
        }
        void Despawn(Engine::NetworkObject& object)
        {
            const Engine::World::Inside inside(GetWorld());
            runner->Despawn(&object);
        }
    };

    using MakeEntrance = std::function<std::shared_ptr<Engine::Entrance>(std::unique_ptr<Engine::TestLine>)>;
    static std::shared_ptr<Engine::Entrance> LetIn(std::unique_ptr<Engine::TestLine> line)
    {
        return std::make_shared<Engine::Entrance>(std::move(line));
    }

    // `prepare` sees each peer before it starts.
    explicit Match(int players, Engine::LineQuality quality = {}, std::function<void(Peer&)> prepare = {},
                   Engine::StartArgs args = {.mode = Engine::StartMode::Server}, MakeEntrance enter = LetIn)
        : prepare_(std::move(prepare)), enter_(std::move(enter))
    {
        // The server must come first: Join builds its lines from peers_[0], and the players count
        // from 1 because of it. The args go to the server alone.
        AddPeer(args, std::make_unique<Engine::TestLine>(network_));
        for (int i = 0; i < players; ++i)
            Join(quality);
        Frames(60);
    }
    Peer& Join(Engine::LineQuality quality = {})
    {
        return JoinAs({}, std::make_unique<Engine::TestLine>(network_, *peers_[0]->line, quality));
    }
    Peer& JoinAs(const Engine::StartArgs& args, std::unique_ptr<Engine::TestLine> line = nullptr)
    {
        if (!line)
            line = std::make_unique<Engine::TestLine>(network_, *peers_[0]->line);
        return AddPeer(args, std::move(line));
    }
    Engine::TestNetwork& Network() { return network_; }

    void Frames(int count)
    {
        for (; count > 0; --count) {
            network_.Advance();
            // The network moves before the worlds, which then run in the order they were added,
            // the server first. An index stays valid if a peer is added during a frame, where an
            // iterator might not.
            for (size_t i = 0; i < worlds_.size(); ++i)
                if (!peers_[i]->sleeps)
                    worlds_[i]->Frame();
        }
    }
    void SetQuality(Engine::LineQuality quality)
    {
        // Changes the players' lines only; the server's own line keeps its quality.
        for (const Peer* peer : Players())
            peer->line->SetQuality(quality);
    }

    Peer& Server() const { return *peers_[0]; }
    Peer& Player(size_t number) const { return *peers_[number]; } // from 1
    const std::vector<Peer*>& Peers() const { return peers_; }
    std::vector<Peer*> Players() const { return {peers_.begin() + 1, peers_.end()}; }

private:
    Peer& AddPeer(const Engine::StartArgs& args, std::unique_ptr<Engine::TestLine> line)
    {
        worlds_.push_back(std::make_unique<Engine::World>());
        Engine::World& world = *worlds_.back();
        const Engine::World::Inside inside(world);
        Peer& peer = world.AddObject("Peer").AddComponent<Peer>();
        peers_.push_back(&peer);
        // Taken before the line is moved away below. The peer does not own it, so the pointer is
        // good only as long as the entrance keeps the line alive.
        peer.line = line.get();
        peer.runner = world.AddObject("Runner").AddComponent<Engine::Runner>();
        if (prepare_)
            prepare_(peer);
        peer.StartRoutine(peer.Start(args, enter_(std::move(line))));
        return peer;
    }

    // Declared before the worlds and so destroyed after them, as their runners may still hold
    // lines made from it.
    Engine::TestNetwork network_;
    std::function<void(Peer&)> prepare_;
    MakeEntrance enter_;
    std::vector<std::unique_ptr<Engine::World>> worlds_;
    // Runs parallel to worlds_: the same index means the same peer. The pointers are not owned,
    // since each component belongs to its world.
    std::vector<Peer*> peers_;
};

// All objects of a peer and all their words.
inline std::vector<std::vector<uint32_t>> StateOf(const Match::Peer& peer)
{
    std::vector<std::vector<uint32_t>> state;
    for (const Engine::NetworkObject* object : peer.All<Engine::NetworkObject>())
        state.emplace_back(object->Words().begin(), object->Words().end());
    // Sorted because peers may list the same objects in different orders. Two results are equal
    // when the same word lists occur equally often.
    std::sort(state.begin(), state.end());
    return state;
}
