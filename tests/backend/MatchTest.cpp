// From the search to the server: players, match servers and time, as the backend sees them.
#include "tests/backend/World.h"

#include "backend/Operator.h"
#include "backend/Service.h"

#include <gmock/gmock.h>

using namespace Backend;
using std::chrono::seconds;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::SizeIs;
using testing::UnorderedElementsAre;

namespace {

struct Player
{
    std::string session;
    EntityKey entity;
    std::string ticket;
    std::string queue;
};

struct MatchTest : testing::Test
{
    template <class Answer = std::monostate> Answer Ask(const std::string& session, const Request& request)
    {
        Reply reply;
        code = service.Answer({session, 0, request}, reply).code;
        const Answer* answer = std::get_if<Answer>(&reply);
        return answer ? *answer : Answer();
    }

    Player SignIn(const std::string& device)
    {
        const auto signedIn = Ask<SignedIn>({}, SignInWithDeviceRequest{device, true});
        return {signedIn.sessionTicket, signedIn.entityKey, {}, {}};
    }

    Player Search(const std::string& device, const std::string& queue = "Q_1v1", int rank = 0,
                  std::vector<RegionLatency> latencies = {})
    {
        Player player = SignIn(device);
        player.queue = queue;
        player.ticket = Ask<MatchTicket>(player.session,
                                         CreateMatchTicketRequest{queue, 300, player.entity, latencies, rank})
                            .ticketId;
        EXPECT_EQ(code, Success) << device;
        return player;
    }

    MatchTicketState Look(const Player& player)
    {
        return Ask<MatchTicketState>(player.session, GetMatchTicketRequest{player.ticket, player.queue});
    }

    // Lets time pass while these players' games go on asking, and returns what the first hears last.
    std::string Wait(int time, const std::vector<Player>& players)
    {
        std::string heard;
        for (; time > 0; --time) {
            now += seconds(1);
            for (const Player& player : players)
                Look(player);
            heard = Look(players.front()).status;
        }
        return heard;
    }

    std::vector<MatchToStart> Offer(std::vector<int> ports, const std::string& region = "Home",
                                    const std::string& address = "10.0.0.1")
    {
        return Ask<MatchesToStart>(serverKey, OfferPlacesRequest{address, std::move(ports), region, 47000})
            .matches;
    }

    int Open(const MatchToStart& match, const std::string& address = "10.0.0.1")
    {
        Ask(serverKey, MatchIsOpenRequest{match.matchId, address, match.port});
        return code;
    }

    TemporaryFolder folder;
    std::filesystem::path file = folder.path / "backend.db";
    Time now = SystemTime();
    Time calendar = now;
    Service service{file, [this] { return calendar; },
                    std::make_shared<MeetingPlace>([this] { return now; })};
    std::string serverKey = Operator(file).CreateServerKey("test");
    int code = -1; // of the last answer
};

TEST_F(MatchTest, SaysMatchedOnlyWhenTheServerListens)
{
    const Player ann = Search("ann");
    EXPECT_EQ(Wait(1, {ann}), "WaitingForPlayers");
    EXPECT_EQ(Look(ann).searching, 1);
    EXPECT_EQ(Look(ann).needed, 2);
    const Player bob = Search("bob");
    EXPECT_EQ(Wait(1, {ann, bob}), "WaitingForServer");
    EXPECT_EQ(Look(ann).matchId, "");

    const std::vector<MatchToStart> started = Offer({47003, 47004});
    ASSERT_THAT(started, SizeIs(1));
    EXPECT_EQ(started[0].mode, "ONE_V_ONE");
    EXPECT_EQ(started[0].port, 47003);
    EXPECT_THAT(started[0].playerIds, UnorderedElementsAre(ann.entity.id, bob.entity.id));
    EXPECT_THAT(Offer({47004}), IsEmpty());
    EXPECT_EQ(Look(ann).status, "WaitingForServer");
    Ask(ann.session, GetMatchRequest{"Q_1v1", started[0].matchId});
    EXPECT_EQ(code, MatchNotFound);

    EXPECT_EQ(Open(started[0]), Success);
    for (const Player& player : {ann, bob}) {
        EXPECT_EQ(Look(player).status, "Matched");
        EXPECT_EQ(Look(player).matchId, started[0].matchId);
        const auto server = Ask<MatchServer>(player.session, GetMatchRequest{"Q_1v1", started[0].matchId});
        EXPECT_EQ(server.ipv4Address, "10.0.0.1");
        ASSERT_THAT(server.ports, SizeIs(1));
        EXPECT_EQ(server.ports[0].name, "match");
        EXPECT_EQ(server.ports[0].number, 47003);
    }
    // As the game does before it joins: the other one still finds the match.
    Ask(ann.session, CancelAllMatchTicketsRequest{ann.entity, "Q_1v1"});
    EXPECT_EQ(Look(bob).status, "Matched");
    const Player eve = SignIn("eve");
    Ask(eve.session, GetMatchRequest{"Q_1v1", started[0].matchId});
    EXPECT_EQ(code, MatchNotFound);
}

TEST_F(MatchTest, KnowsOnlyItsOwnersTickets)
{
    const Player ann = Search("ann");
    Player eve = SignIn("eve");
    eve.ticket = ann.ticket;
    eve.queue = ann.queue;
    Look(eve);
    EXPECT_EQ(code, MatchmakingTicketNotFound);
    Ask(eve.session, CancelMatchTicketRequest{ann.ticket, ann.queue});
    EXPECT_EQ(code, MatchmakingTicketNotFound);
    Ask(eve.session, CancelAllMatchTicketsRequest{ann.entity, ann.queue});
    EXPECT_EQ(code, NotAllowed);
    Ask(ann.session, GetMatchTicketRequest{ann.ticket, "Q_3v3"});
    EXPECT_EQ(code, MatchmakingTicketNotFound);
    Ask(ann.session, CancelAllMatchTicketsRequest{ann.entity, ""});
    EXPECT_EQ(code, QueueNotFound);
    EXPECT_EQ(Look(ann).status, "WaitingForPlayers");
    Ask(ann.session, CancelMatchTicketRequest{ann.ticket, ann.queue});
    EXPECT_EQ(Look(ann).status, "Canceled");
    now += seconds(100);
    Look(ann);
    EXPECT_EQ(code, MatchmakingTicketNotFound);
}

TEST_F(MatchTest, OthersGoOnWhenSomeoneLeavesTheSearch)
{
    const Player ann = Search("ann");
    const Player bob = Search("bob");
    Wait(1, {ann, bob});
    const std::vector<MatchToStart> given = Offer({47001});
    ASSERT_THAT(given, SizeIs(1));
    Ask(bob.session, CancelMatchTicketRequest{bob.ticket, bob.queue});
    EXPECT_EQ(Look(ann).status, "WaitingForPlayers");
    EXPECT_EQ(Open(given[0]), MatchNotFound); // the server ends it

    // Closed without a word.
    const Player cat = Search("cat");
    EXPECT_EQ(Wait(1, {ann, cat}), "WaitingForServer");
    EXPECT_EQ(Wait(21, {ann}), "WaitingForPlayers");

    const Player again = Search("ann"); // another search of the same player ends the first
    EXPECT_EQ(Look(ann).status, "Canceled");
    EXPECT_EQ(Wait(299, {again}), "WaitingForPlayers");
    EXPECT_EQ(Wait(1, {again}), "Canceled");
}

TEST_F(MatchTest, AnotherServerTakesAMatchOver)
{
    const Player ann = Search("ann");
    const Player bob = Search("bob");
    Wait(1, {ann, bob});
    const std::vector<MatchToStart> lost = Offer({47001}); // the answer, or the server
    ASSERT_THAT(lost, SizeIs(1));
    EXPECT_EQ(Wait(11, {ann, bob}), "WaitingForServer");
    const std::vector<MatchToStart> second = Offer({47001}, "Home", "10.0.0.2");
    ASSERT_THAT(second, SizeIs(1));
    EXPECT_EQ(Open(lost[0]), MatchNotFound); // too late

    Ask(serverKey, MatchEndedRequest{second[0].matchId, "10.0.0.2", 47001}); // it couldn't open its port
    const std::vector<MatchToStart> third = Offer({47002}, "Home", "10.0.0.2");
    ASSERT_THAT(third, SizeIs(1));
    EXPECT_EQ(Open(third[0], "10.0.0.2"), Success);
    EXPECT_EQ(Look(ann).status, "Matched");
    // The server dies before the players have come.
    EXPECT_EQ(Wait(21, {ann, bob}), "Canceled");
}

TEST_F(MatchTest, GivesNoPortToTwoMatches)
{
    const std::vector<Player> players = {Search("ann"), Search("bob"), Search("cat"), Search("dan")};
    Wait(1, players);
    EXPECT_THAT(Offer({47001}), SizeIs(1));
    EXPECT_THAT(Offer({47001}), IsEmpty()); // by another process, or before the first match has taken it
    EXPECT_THAT(Offer({47001}, "Home", "10.0.0.2"), SizeIs(1));
}

TEST_F(MatchTest, GivesUpWhenNoServerComes)
{
    const Player ann = Search("ann");
    const Player bob = Search("bob");
    calendar -= std::chrono::hours(1); // somebody sets the machine's clock
    EXPECT_EQ(Wait(40, {ann, bob}), "WaitingForServer");
    EXPECT_EQ(Wait(3, {ann, bob}), "Canceled");
    EXPECT_THAT(Offer({47001}), IsEmpty());
}

TEST_F(MatchTest, BringsEqualsTogetherNearThem)
{
    const std::vector<RegionLatency> east = {{"East", 20}, {"West", 70}};
    const std::vector<RegionLatency> west = {{"East", 75}, {"West", 10}};
    const Player novice = Search("novice", "Q_1v1", 10, east);
    const Player master = Search("master", "Q_1v1", 900, east);
    EXPECT_EQ(Wait(1, {novice, master}), "WaitingForMatch");
    const Player other = Search("other", "Q_1v1", 40, west);
    EXPECT_EQ(Wait(1, {novice, master, other}), "WaitingForServer");
    EXPECT_EQ(Look(master).status, "WaitingForPlayers");
    EXPECT_THAT(Offer({47001}, "East"), IsEmpty());
    EXPECT_THAT(Offer({47001}, "West"), SizeIs(1)); // 70 for one, not 75 for the other

    const Player late = Search("late", "Q_1v1", 0, west);
    EXPECT_EQ(Wait(20, {master, late}), "WaitingForMatch");
    EXPECT_EQ(Wait(8, {master, late}), "WaitingForServer"); // better than nobody
    EXPECT_THAT(Offer({47001}, "North"), IsEmpty());
    Wait(3, {master, late});
    EXPECT_THAT(Offer({47001}, "North"), SizeIs(1));
}

TEST_F(MatchTest, BeginsSmallerAfterAWhile)
{
    Operator(file).SetQueue("Q_Free_For_All", "Arena", 2, 4);
    std::vector<Player> players;
    for (const char* name : {"ann", "bob", "cat"})
        players.push_back(Search(name, "Q_Free_For_All"));
    EXPECT_EQ(Wait(18, players), "WaitingForMatch");
    EXPECT_EQ(Wait(3, players), "WaitingForServer");
    const auto small = Offer({47001});
    ASSERT_THAT(small, SizeIs(1));
    EXPECT_THAT(small[0].playerIds, SizeIs(3));

    players.clear();
    for (const char* name : {"dan", "eve", "fay", "gus", "hal"})
        players.push_back(Search(name, "Q_Free_For_All"));
    Wait(1, players);
    const auto full = Offer({47002});
    ASSERT_THAT(full, SizeIs(1));
    EXPECT_EQ(full[0].mode, "Arena");
    EXPECT_THAT(full[0].playerIds, SizeIs(4));
}

TEST_F(MatchTest, HearsServersOnlyWithTheirKey)
{
    const Player ann = SignIn("ann");
    const Request calls[] = {OfferPlacesRequest{"10.0.0.1", {47001}, "Home", 47000},
                             MatchIsOpenRequest{"match", "10.0.0.1", 47001},
                             MatchEndedRequest{"match", "10.0.0.1", 47001},
                             AddRankPointsRequest{"MP_RANK_1V1", ann.entity.id, 30}};
    std::string forged = serverKey;
    forged.back() = forged.back() == '0' ? '1' : '0';
    for (const std::string& key : {std::string(), ann.session, forged})
        for (const Request& call : calls) {
            Ask(key, call);
            EXPECT_EQ(code, NotAllowed) << call.index();
        }
    const auto rank = [&] {
        return Ask<Leaderboard>(ann.session, GetLeaderboardAroundPlayerRequest{"MP_RANK_1V1", 1}).rows;
    };
    EXPECT_THAT(rank(), IsEmpty());
    Ask(serverKey, calls[3]);
    EXPECT_EQ(code, Success);
    Ask(serverKey, AddRankPointsRequest{"MP_RANK_1V1", ann.entity.id, -10});
    ASSERT_THAT(rank(), SizeIs(1));
    EXPECT_EQ(rank()[0].value, 20);
    for (const char* match : {"first", "first", "second"}) // as when an answer was lost
        Ask(serverKey, AddRankPointsRequest{"MP_RANK_1V1", ann.entity.id, 5, match});
    EXPECT_EQ(rank()[0].value, 30);
    Ask(serverKey, AddRankPointsRequest{"MP_RANK_1V1", "nobody", 30});
    EXPECT_EQ(code, AccountNotFound);

    // A key vouches for a server where others need an account.
    const auto token = Ask<NetworkingToken>(ann.session, GetNetworkingTokenRequest{"matches"}).token;
    Ask(forged, CheckNetworkingTokenRequest{"matches", ann.entity.id, token});
    EXPECT_EQ(code, NotAuthenticated);
    Ask(serverKey, CheckNetworkingTokenRequest{"matches", ann.entity.id, token});
    EXPECT_EQ(code, Success);

    Operator(file).RemoveServerKey("test");
    Ask(serverKey, calls[3]);
    EXPECT_EQ(code, NotAllowed);
}

TEST_F(MatchTest, KeepsBannedPlayersOut)
{
    const Player ann = SignIn("ann");
    const auto search = [&](const char* ban) {
        Operator(file).SetReadOnlyData(ann.entity.id, "ban_data", ban);
        Ask(ann.session, CreateMatchTicketRequest{"Q_1v1", 60, ann.entity, {}, 0});
        return code;
    };
    const auto until = [](const char* year) {
        return R"({"expDate":{"second":0,"minute":30,"hour":18,"day":4,"month":2,"year":)" +
               std::string(year) + "}}";
    };
    EXPECT_EQ(search(until("2999").c_str()), NotAllowed);
    for (const std::string& over : {until("2020"), std::string("{}"), std::string("unreadable")})
        EXPECT_EQ(search(over.c_str()), Success) << over;
}

TEST_F(MatchTest, RefusesWhatMakesNoSense)
{
    const Player ann = SignIn("ann");
    const std::pair<Request, int> cases[] = {
        {CreateMatchTicketRequest{"Q_2v2", 60, ann.entity, {}, 0}, QueueNotFound},
        {CreateMatchTicketRequest{"Q_1v1", 0, ann.entity, {}, 0}, InvalidRequest},
        {CreateMatchTicketRequest{"Q_1v1", 60, {"somebody", "player"}, {}, 0}, NotAllowed},
        {CreateMatchTicketRequest{"Q_1v1", 60, ann.entity, {100, {"East", 5}}, 0}, InvalidRequest},
        {AnnounceSessionRequest{"room", {}, "example.org", 47001, 1, 4}, InvalidRequest},
        {AnnounceSessionRequest{"room", {}, "10.0.0.1", 70000, 1, 4}, InvalidRequest},
    };
    for (const auto& [request, expected] : cases) {
        Ask(ann.session, request);
        EXPECT_EQ(code, expected) << request.index();
    }
}

TEST_F(MatchTest, ListsSessionsOfPlayersWhileTheyAreRenewed)
{
    const Player ann = SignIn("ann");
    const Player bob = SignIn("bob");
    const Texts direct = {{"T", "false"}};
    const auto find = [&](const Texts& properties) {
        std::vector<std::string> names;
        for (const OpenSession& session :
             Ask<OpenSessions>(bob.session, FindSessionsRequest{properties}).sessions)
            names.push_back(session.name + ' ' + session.address + ' ' + std::to_string(session.port));
        return names;
    };
    const auto announce = [&](const Player& who, const std::string& name, int players) {
        Ask(who.session, AnnounceSessionRequest{name, direct, "192.168.0.7", 47001, players, 4});
        return code;
    };
    EXPECT_THAT(find(direct), IsEmpty());
    EXPECT_EQ(announce(ann, "ann's", 1), Success);
    EXPECT_THAT(find(direct), ElementsAre("ann's 192.168.0.7 47001"));
    EXPECT_THAT(find({{"T", "true"}}), IsEmpty());
    EXPECT_EQ(announce(bob, "ann's", 1), NameNotAvailable);
    Ask(bob.session, WithdrawSessionRequest{"ann's"});
    for (int i = 0; i < 5; ++i) {
        now += seconds(5);
        announce(ann, "ann's", 2);
    }
    EXPECT_THAT(find(direct), SizeIs(1));
    announce(ann, "ann's", 4); // full
    EXPECT_THAT(find(direct), IsEmpty());
    announce(ann, "ann's", 3);
    now += seconds(16);
    EXPECT_THAT(find(direct), IsEmpty());
    announce(ann, "ann's", 3);
    Ask(ann.session, WithdrawSessionRequest{"ann's"});
    EXPECT_THAT(find(direct), IsEmpty());
}

TEST_F(MatchTest, OfThoseWhoStartTogetherOneHoldsTheSession)
{
    std::vector<Player> players;
    const auto start = [&](const Player& who, const std::string& own) {
        const auto found = Ask<OpenSessions>(
            who.session, FindOrAnnounceSessionRequest{{own, {{"T", "false"}}, "192.168.0.7", 47001, 1, 3}});
        EXPECT_EQ(code, Success);
        return found.sessions.empty() ? own : found.sessions.front().name;
    };
    std::vector<std::string> joined;
    for (const char* name : {"ann", "bob", "cat", "dan", "eve"})
        joined.push_back(start(players.emplace_back(SignIn(name)), name));
    EXPECT_THAT(joined, ElementsAre("ann", "ann", "ann", "dan", "dan")); // three have places
    // His game was closed, and nobody is sent there any more, not even he himself.
    EXPECT_EQ(start(players[3], "dan's next"), "dan's next");
    EXPECT_EQ(start(SignIn("fay"), "fay"), "dan's next");
}

// What was kept before there were matches goes on.
TEST(SchemaTest, TakesOldDataAlong)
{
    const TemporaryFolder folder;
    const std::filesystem::path file = folder.path / "backend.db";
    Reply reply;
    Service(file).Answer({{}, 0, SignInWithDeviceRequest{"phone", true}}, reply);
    const std::string ticket = std::get<SignedIn>(reply).sessionTicket;
    Database(file).Run("DROP TABLE server_keys; DROP TABLE queues; DROP TABLE counted_matches; "
                       "PRAGMA user_version = 1");
    EXPECT_EQ(Service(file).Answer({ticket, 0, GetAccountInfoRequest{}}, reply).code, Success);
    EXPECT_FALSE(Operator(file).CreateServerKey("test").empty());
}

} // namespace
