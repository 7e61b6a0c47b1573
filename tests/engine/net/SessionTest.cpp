#include "engine/content/EnumNames.h"
#include "engine/net/NetworkTransform.h"
#include "engine/net/NetworkedTable.h"
#include "engine/net/NetworkedText.h"
#include "engine/net/RemoteCall.h"
#include "tests/engine/Match.h"
#include "tests/engine/net/MatchContent.h"

#include <gmock/gmock.h>

using namespace Engine;
using testing::ElementsAre;

namespace {

// What the session of a match does: calls and tables.
class Room : public NetworkBehaviour
{
public:
    Networked<bool> isFull{this, "isFull", &Room::OnFull};
    NetworkedTable<PlayerRef, NetworkedText<8>, 4> names{this, "names", &Room::OnNames};
    Networked<TickTimer> countdown{this, "countdown"};
    RemoteCall<std::string, uint16_t> Enter{this, Caller::Anyone, &Room::OnEnter};
    RemoteCall<int32_t> Announce{this, Caller::StateAuthority, &Room::OnAnnounced};
    RemoteCall<> Own{this, Caller::InputAuthority, &Room::OnOwn};
    std::vector<std::string> heard;

    void OnTick() override
    {
        if (!countdown.Get().HasExpired(Tick()))
            return;
        countdown = TickTimer();
        heard.push_back("over at " + std::to_string(Tick()));
    }

private:
    void OnFull() { heard.push_back(isFull ? "full" : "open"); }
    void OnNames() { heard.push_back(std::to_string(names.Size()) + " names"); }
    void OnEnter(const std::string& name, uint16_t) { names.Set(GetRunner().Sender(), name); }
    void OnAnnounced(int32_t number)
    {
        heard.push_back("number " + std::to_string(number) + (isFull ? ", full" : ""));
    }
    void OnOwn() { heard.push_back("own call of " + GetRunner().Sender().Text()); }
};

const RegisterComponent<Room> room("Room");

class SessionTest : public testing::Test
{
protected:
    const MatchContent content{"Room"};
};

TEST_F(SessionTest, CallsNeverOvertakeTheState)
{
    Match match(2, {.delay = 3, .uneven = 6, .loss = 0.2f});
    Room& room = *match.Server().Spawn("Room").Find<Room>();
    match.Frames(60);
    for (int i = 0; i < 30; ++i) {
        room.isFull = i % 2 == 0;
        if (i % 2 == 0)
            room.Announce(i);
        match.Frames(40);
    }
    for (const Match::Peer* player : match.Players()) {
        const auto& heard = player->Only<Room>().heard;
        for (int i = 0; i < 30; i += 2)
            EXPECT_THAT(heard, testing::Contains("number " + std::to_string(i) + ", full"));
    }
}

TEST_F(SessionTest, WhoMayCallWhat)
{
    Match match(2);
    match.Server().Spawn("Room", {1});
    match.Frames(20);
    const std::vector<Match::Peer*> peers{&match.Server(), &match.Player(1), &match.Player(2)};
    const auto heardAfter = [&](size_t caller, auto call) {
        for (const Match::Peer* peer : peers)
            peer->Only<Room>().heard.clear();
        {
            const World::Inside inside(peers[caller]->GetWorld());
            call(peers[caller]->Only<Room>());
        }
        match.Frames(20);
        std::vector<std::vector<std::string>> heard;
        for (const Match::Peer* peer : peers)
            heard.push_back(peer->Only<Room>().heard);
        return heard;
    };
    using Heard = std::vector<std::string>;
    const auto own = [](Room& room) { room.Own(); };
    const auto announce = [](Room& room) { room.Announce(7); };
    const auto enter = [](Room& room) { room.Enter("me", 1); };
    EXPECT_THAT(heardAfter(0, own), ElementsAre(Heard{}, Heard{}, Heard{}));
    EXPECT_THAT(heardAfter(1, own), ElementsAre(Heard{"own call of Player 1"}, Heard{}, Heard{}));
    EXPECT_THAT(heardAfter(2, own), ElementsAre(Heard{}, Heard{}, Heard{}));
    EXPECT_THAT(heardAfter(0, announce),
                ElementsAre(Heard{"number 7"}, Heard{"number 7"}, Heard{"number 7"}));
    EXPECT_THAT(heardAfter(1, announce), ElementsAre(Heard{}, Heard{}, Heard{}));
    for (size_t caller : {2, 1})
        EXPECT_THAT(heardAfter(caller, enter), testing::Each(Heard{std::to_string(3 - caller) + " names"}));
    // In the order of entering, under the names of those who really called.
    for (const Match::Peer* peer : peers) {
        const auto names = peer->Only<Room>().names.Entries();
        ASSERT_EQ(names.size(), 2u);
        EXPECT_EQ(names[0].first, PlayerRef{2});
        EXPECT_EQ(names[1].first, PlayerRef{1});
    }
}

TEST_F(SessionTest, ATableKeepsItsOrder)
{
    Match match(0);
    auto& names = match.Server().Spawn("Room").Find<Room>()->names;
    const auto order = [&names] {
        std::string order;
        for (const auto& [player, name] : names.Entries())
            order += std::to_string(player.value) + name.Text() + " ";
        return order;
    };
    for (uint32_t player : {3, 1, 4, 2})
        EXPECT_TRUE(names.Set({player}, "a"));
    EXPECT_FALSE(names.Set({5}, "b")); // full
    EXPECT_TRUE(names.Set({1}, "b"));
    EXPECT_EQ(order(), "3a 1b 4a 2a ");
    EXPECT_TRUE(names.Remove({1}));
    EXPECT_FALSE(names.Remove({1}));
    EXPECT_TRUE(names.Set({1}, "c"));
    EXPECT_EQ(order(), "3a 4a 2a 1c ");
    EXPECT_FALSE(names.Find({7}));
}

// Whoever only watches goes through every tick once, whatever the line does.
TEST_F(SessionTest, ACountdownEndsOnceForEverybody)
{
    Match match(2, {.delay = 3, .uneven = 5, .loss = 0.3f});
    Room& room = *match.Server().Spawn("Room").Find<Room>();
    match.Frames(60);
    std::vector<std::string> expected;
    for (int i = 0; i < 20; ++i) {
        room.countdown = TickTimer::In(0.5f, room.Tick());
        expected.push_back("over at " + std::to_string(room.countdown.Get().End()));
        if (i == 10)
            match.Player(2).line->Cut();
        match.Frames(120);
        match.Player(2).line->Mend();
    }
    match.Frames(120);
    EXPECT_EQ(room.heard, expected);
    EXPECT_EQ(match.Player(1).Only<Room>().heard, expected);
    // Two seconds without a line hide what began and ended within them.
    EXPECT_GE(match.Player(2).Only<Room>().heard.size(), expected.size() - 1);
}

TEST_F(SessionTest, JoiningAndLeaving)
{
    std::vector<std::string> heard;
    std::deque<std::string> names{"server: ", "first: ", "", "", "next: "}; // whom to listen to
    const auto listen = [&](Match::Peer& peer) {
        const std::string name = names.empty() ? "" : names.front();
        if (!names.empty())
            names.pop_front();
        if (name.empty())
            return;
        peer.runner->PlayerJoined.Add(
            &peer, [&heard, name](PlayerRef player) { heard.push_back(name + player.Text() + " came"); });
        peer.runner->PlayerLeft.Add(
            &peer, [&heard, name](PlayerRef player) { heard.push_back(name + player.Text() + " left"); });
        peer.runner->ShutDown.Add(
            &peer, [&heard, name](EndReason reason) { heard.push_back(name + std::string(NameOf(reason))); });
    };
    Match match(2, {}, listen, {.mode = StartMode::Server, .playerCount = 2});
    match.Server().Spawn("Room");
    EXPECT_EQ(match.Player(2).result, EndReason::Ok);
    Match::Peer& third = match.Join();
    match.Frames(20);
    EXPECT_EQ(third.result, EndReason::SessionFull);

    heard.clear();
    match.Player(2).runner->End(EndReason::Ok);
    match.Frames(20);
    EXPECT_THAT(heard, testing::UnorderedElementsAre("server: Player 2 left", "first: Player 2 left"));

    heard.clear(); // his place is taken again, and the newcomer hears nothing of him
    match.Join();
    match.Frames(20);
    EXPECT_THAT(heard, testing::UnorderedElementsAre("server: Player 2 came", "first: Player 2 came",
                                                     "next: Player 1 came", "next: Player 2 came"));
    match.Server().runner->Disconnect({2});
    match.Frames(20);
    match.Server().runner->SetOpen(false);
    Match::Peer& fourth = match.Join();
    match.Frames(20);
    EXPECT_EQ(fourth.result, EndReason::SessionClosed);

    heard.clear();
    const Ref<Room> room(match.Player(1).Only<Room>());
    match.Server().runner->End(EndReason::Ok);
    match.Frames(20);
    EXPECT_THAT(heard, ElementsAre("server: Ok", "first: ServerClosed"));
    EXPECT_FALSE(room);
    EXPECT_FALSE(match.Player(1).runner);
}

} // namespace
