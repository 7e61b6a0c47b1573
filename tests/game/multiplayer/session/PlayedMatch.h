#pragma once

#include "engine/content/Content.h"
#include "engine/content/Template.h"
#include "engine/log/Log.h"
#include "engine/net/line/TestLine.h"
#include "engine/scene/World.h"
#include "engine/text/Localization.h"
#include "game/core/ServiceProvider.h"
#include "game/core/badges/NotificationService.h"
#include "game/items/containers/ContainerInventoryService.h"
#include "game/liveops/StatsService.h"
#include "game/multiplayer/host/MatchFlow.h"
#include "game/multiplayer/host/NoScreens.h"
#include "game/multiplayer/rules/GameModeConfig.h"
#include "game/multiplayer/rules/NetworkInGameManager.h"
#include "tests/common/SourceFolder.h"
#include "tests/game/core/FakeTutorialService.h"
#include "tests/game/multiplayer/OwnLoadout.h"
#include "tests/game/multiplayer/session/Fighter.h"

namespace Tovak::Test {

// A whole match in one process, from the room to the result: a server and its players, each in a world
// without the main scene, stepped in turn as fast as they can.
class PlayedMatch
{
public:
    struct Peer
    {
        Engine::World world;
        Engine::TestLine* line = nullptr; // none for one through the real network
        Engine::Ref<MatchFlow> flow;
        std::optional<Engine::EndReason> started;
        std::shared_ptr<Fighter> thumbs = std::make_shared<Fighter>();
        std::shared_ptr<StatsService> stats;
        std::function<void()> beforeFrame = [] {}, afterFrame = [] {};
        std::optional<PlayerResultData> result; // also when the match is gone
        std::vector<IMatchScreens::Failure> told;
        std::vector<std::string> messages;
        bool isArmed = false, fights = false;
        bool sleeps = false; // without frames, as a program that hangs

        MultiplayerStateType State() const { return flow->State(); }
        bool IsOver() const { return flow->IsOver(); }
        template <class T> std::vector<T*> All() const { return world.FindAll<T>(true); }
        template <class Act> auto Do(Act act)
        {
            const Engine::World::Inside inside(world);
            return act(*MultiplayerManager::Instance());
        }
    };

    explicit PlayedMatch(const char* mode, int players, float longestWait = 20,
                         Engine::LineQuality quality = {.delay = 1},
                         Engine::StartMode server = Engine::StartMode::Server)
        : PlayedMatch(players, mode, longestWait)
    {
        Add({.mode = server, .playerCount = players, .noAuth = true},
            std::make_unique<Engine::TestLine>(network_));
        const bool playsToo = server != Engine::StartMode::Server;
        for (int i = playsToo ? 1 : 0; i < players; ++i)
            Join(quality);
    }
    // Without peers: some may be added here, the others in other processes.
    PlayedMatch(int players, const char* mode, float longestWait) : mode_(mode), longestWait_(longestWait)
    {
        Engine::Localization::Load(SourceFolder() + "/content/texts");
        Engine::Content::Load(SourceFolder() + "/content");
        Mode().OverrideMinMaxPlayerValues(0, players);
    }
    ~PlayedMatch()
    {
        peers_.clear();
        Engine::Content::Unload();
    }

    Engine::TestNetwork& Network() { return network_; }
    GameModeConfig& Mode() const { return *Engine::Content::Get<GameModeConfig>(mode_); }
    Peer& Join(Engine::LineQuality quality = {.delay = 1})
    {
        return Add({.noAuth = true}, std::make_unique<Engine::TestLine>(network_, *Server().line, quality));
    }
    Peer& Server() const { return *peers_[0]; }
    Peer& Player(size_t number) const { return *peers_[number]; } // from 1
    std::vector<Peer*> Players() const
    {
        std::vector<Peer*> players;
        for (size_t i = 1; i < peers_.size(); ++i)
            players.push_back(peers_[i].get());
        return players;
    }

    Peer& Add(MultiplayerManager::GameStart start, std::unique_ptr<Engine::NetworkLine> line)
    {
        Peer& peer = *peers_.emplace_back(std::make_unique<Peer>());
        peer.line = dynamic_cast<Engine::TestLine*>(line.get());
        peer.isArmed = start.mode == Engine::StartMode::Server; // without an avatar there is nobody to arm
        const Engine::World::Inside inside(peer.world);
        auto entrance = std::make_shared<Door>(std::move(line));
        peer.flow = MatchFlow::Begin(Engine::Content::Get<GameModeConfig>(mode_), std::move(start),
                                     longestWait_, [entrance] { return entrance; });
        ServiceProvider::AddOrReplaceService<IMatchScreens>(std::make_shared<Screens>(peer));
        ServiceProvider::AddOrReplaceService<IInputService>(peer.thumbs);
        ServiceProvider::AddOrReplaceService<IStatsService>(peer.stats = std::make_shared<StatsService>());
        ServiceProvider::AddOrReplaceService<INotificationService>(std::make_shared<NotificationService>());
        ServiceProvider::AddOrReplaceService<IContainerService>(
            Engine::Instantiate("ItemServices").Find<ContainerInventoryService>());
        ServiceProvider::AddOrReplaceService<ITutorialService>(std::make_shared<FakeTutorialService>());
        return peer;
    }

    void Frame()
    {
        network_.Advance();
        for (const auto& peer : peers_)
            if (!peer->sleeps) {
                const Engine::World::Inside inside(peer->world);
                if (peer->fights)
                    peer->thumbs->Frame();
                peer->beforeFrame();
                peer->world.Frame();
                if (!peer->isArmed)
                    peer->isArmed = BringLoadout(peer->world, {.weapons = {{1007, 3}}}); // a popgun
                peer->afterFrame();
                if (const auto* referee = NetworkInGameManager::Instance(); referee && referee->MatchResult)
                    peer->result = referee->MatchResult->playerResult;
            }
    }
    // The seconds that passed, or none when it didn't happen.
    template <class Condition> std::optional<float> Until(Condition condition, float seconds)
    {
        for (int frame = 0; frame < seconds * 60; ++frame) {
            if (condition())
                return static_cast<float>(frame) / 60;
            Frame();
        }
        return std::nullopt;
    }
    std::optional<float> UntilAll(MultiplayerStateType state, float seconds)
    {
        return Until(
            [&] {
                return std::ranges::all_of(peers_, [state](const auto& peer) {
                    return peer->sleeps || peer->IsOver() || peer->State() == state;
                });
            },
            seconds);
    }

private:
    struct Screens : NoScreens
    {
        explicit Screens(Peer& peer) : peer(peer) {}
        void TellFailure(Failure failure) override { peer.told.push_back(failure); }
        void ShowMessage(const std::string& message) override { peer.messages.push_back(message); }
        Peer& peer;
    };
    // Knows the players as "1", "2" and so on, in the order in which they come.
    class Door : public Engine::Entrance
    {
    public:
        using Entrance::Entrance;
        void Admit(std::span<const uint8_t>, std::function<void(Answer)> answer) override
        {
            answer({.playerId = std::to_string(++admitted_)});
        }

    private:
        int admitted_ = 0;
    };

    const char* mode_;
    float longestWait_;
    Engine::TestNetwork network_;
    std::vector<std::unique_ptr<Peer>> peers_;
};

} // namespace Tovak::Test
