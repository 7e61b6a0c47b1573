// Real processes from the search to the match: a backend, servers for matches and the players' games.
#include "backend/Client.h"
#include "backend/HostConnection.h"
#include "backend/Operator.h"
#include "engine/net/Runner.h"
#include "engine/scene/Pace.h"
#include "engine/scene/World.h"
#include "game/online/MatchEntrance.h"
#include "tests/backend/World.h"

#include <csignal>
#include <fstream>
#include <gmock/gmock.h>
#include <map>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace {

using namespace Backend;
using namespace Engine;
using namespace std::chrono_literals;

// Every run gets a block of 50 ports: process 1234 has 1234 % 200 = 34 and 34 * 50 = 1700, so it
// starts at 11700. The highest block starts at 19950. Tests add offsets below 50 to keep their
// ranges apart.
const int Ports = 10000 + getpid() % 200 * 50; // below those that the system hands out

// A program that ends with the test.
class Process
{
public:
    // The words are taken by value because execv wants pointers to writable characters, and these
    // must live until it is called. All is laid out before the fork, so the child has little left
    // to do.
    Process(std::vector<std::string> words, const std::filesystem::path& log)
    {
        std::vector<char*> arguments;
        for (std::string& word : words)
            arguments.push_back(word.data());
        // execv finds the end of the arguments by this null.
        arguments.push_back(nullptr);
        id = fork();
        if (id != 0)
            return;
        // Makes the child the head of a group with its own id as the number. The matches that it
        // starts belong to the group too, which lets the destructor reach them.
        setpgid(0, 0);
        // Clears what an earlier process of the same name has written. The second open appends, so
        // it doesn't clear the file again.
        std::freopen(log.c_str(), "w", stdout);
        std::freopen(log.c_str(), "a", stderr);
        execv(arguments[0], arguments.data());
        // Reached only if execv fails. _exit leaves without running the test program's exit
        // handlers or flushing its copied buffers.
        _exit(127);
    }
    ~Process()
    {
        // A negative id means the whole group. This works even after Wait, as long as a match of
        // the group is still running.
        kill(-id, SIGKILL); // with the matches that it has begun
        waitpid(id, nullptr, 0);
    }
    // A copy would kill and await the same group a second time.
    Process(const Process&) = delete;

    // Signals the one process and not its group, unlike the destructor. A test can so end a host
    // and leave its matches running.
    void Tell(int signal) const { kill(id, signal); }
    // Gives the raw status: 0 for a normal exit with code 0, something else after a failure or a
    // signal.
    int Wait() const
    {
        int status = 0;
        waitpid(id, &status, 0);
        return status;
    }

    pid_t id = 0;
};

// Asks every 50 ms until the condition holds, and at least once. Some tests expect false, to show
// that something does not happen within that time; they then always take the full patience.
template <class Condition> bool Becomes(std::chrono::seconds patience, Condition condition)
{
    const auto end = std::chrono::steady_clock::now() + patience;
    while (!condition()) {
        if (std::chrono::steady_clock::now() > end)
            return false;
        std::this_thread::sleep_for(50ms);
    }
    return true;
}

// A file that isn't there reads as an empty string, so a log can be asked for before its process
// has written it.
std::string Read(const std::filesystem::path& file)
{
    std::ifstream in(file);
    return {std::istreambuf_iterator<char>(in), {}};
}

struct HostingTest : testing::Test
{
    std::unique_ptr<Process> StartHost(const std::string& name, int firstPort, int matches = 3)
    {
        // The child inherits the key from the environment, so it doesn't appear among the
        // arguments.
        setenv("TOVAK_SERVER_KEY", serverKey.c_str(), 1);
        // The range has both ends in it: with 10000 and 3 matches it is 10000-10003, one port more
        // than matches.
        const std::string ports = std::to_string(firstPort) + '-' + std::to_string(firstPort + matches);
        return std::make_unique<Process>(std::vector<std::string>{GAME, "--host-matches", "--server", address,
                                                                  "--ports", ports, "--data",
                                                                  folder.path / name},
                                         folder.path / (name + ".log"));
    }

    // The order of these members matters. The backend keeps its database in the folder, the
    // address needs the backend's port, and the key is written into that database. They go in
    // reverse, so the folder outlives the backend.
    TemporaryFolder folder;
    RunningServer backend{folder.path / "backend.db"};
    std::string address = "http://127.0.0.1:" + std::to_string(backend.port);
    std::string serverKey = PrepareMatches();

    // Works on the same database file as the running backend. Tests that need other matches set
    // the queue again before anyone searches.
    std::string PrepareMatches() const
    {
        Operator backendOperator(folder.path / "backend.db");
        backendOperator.SetQueue("Q_1v1", "EmptyRoom", 2, 2);
        return backendOperator.CreateServerKey("test");
    }
};

// Someone who searches for a match.
struct Player
{
    Player(const std::string& address, const std::string& name) : client(Client::Remote(address))
    {
        self = Ask(*client, SignInWithDeviceRequest{name, true}).reply;
    }
    void Search()
    {
        ticket = Ask(*client, CreateMatchTicketRequest{"Q_1v1", 60, self.entityKey, {}, 0}).reply.ticketId;
    }
    // Also remembers the match, which Port needs. So Status has to have said Matched before Port
    // is asked.
    std::string Status()
    {
        const auto state = Ask(*client, GetMatchTicketRequest{ticket, "Q_1v1"}).reply;
        matchId = state.matchId;
        return state.status;
    }
    int Port()
    {
        const auto server = Ask(*client, GetMatchRequest{"Q_1v1", matchId}).reply;
        EXPECT_EQ(server.ipv4Address, "127.0.0.1");
        return server.ports.empty() ? 0 : server.ports[0].number;
    }

    std::string Token() { return Ask(*client, GetNetworkingTokenRequest{"tovak-realtime"}).reply.token; }

    std::unique_ptr<Client> client;
    SignedIn self;
    std::string ticket, matchId;
};

// The result stays empty while the attempt to join is under way, which is how Join knows that it
// has to go on.
struct Joiner : Component
{
    std::optional<EndReason> result;
    // The arguments are taken by value: the routine goes on long after the local variable of its
    // caller is gone, so it needs a copy of its own.
    Routine Start(StartArgs args)
    {
        Runner& runner = GetWorld().AddObject("Runner").AddComponent<Runner>();
        const auto entrance = std::make_shared<Tovak::MatchEntrance>();
        const EndReason reason = co_await runner.Start(args, entrance);
        result = reason;
    }
};

// Players' games join the session under the name that the backend told, all at the same moment.
std::vector<EndReason> Join(const std::string& sessionName,
                            const std::vector<std::pair<std::string, std::string>>& idsAndTokens)
{
    // Each player has a world of their own, all in this process. They are destroyed on return, so
    // everyone who came in leaves the match again when Join is over.
    std::vector<std::unique_ptr<World>> worlds;
    std::vector<Joiner*> joiners;
    for (const auto& [playerId, token] : idsAndTokens) {
        // Makes the new world the current one while its joiner is set up, until the end of this
        // round of the loop.
        const World::Inside inside(*worlds.emplace_back(std::make_unique<World>()));
        Joiner& joiner = *joiners.emplace_back(&worlds.back()->AddObject("Joiner").AddComponent<Joiner>());
        StartArgs args;
        args.sessionName = sessionName;
        args.playerId = playerId;
        args.token = token;
        joiner.StartRoutine(joiner.Start(args));
    }
    // The worlds take turns, a frame each, so no game waits for another to be done. The loop ends
    // when every attempt has a result, be it success or refusal.
    while (!std::ranges::all_of(joiners, [](const Joiner* joiner) { return joiner->result.has_value(); })) {
        for (const auto& world : worlds)
            world->Frame();
        std::this_thread::sleep_for(16ms);
    }
    // In the order of idsAndTokens, so callers can compare them by place.
    std::vector<EndReason> results;
    for (const Joiner* joiner : joiners)
        results.push_back(*joiner->result);
    return results;
}

EndReason Join(const std::string& sessionName, const std::string& playerId, const std::string& token)
{
    return Join(sessionName, {{playerId, token}}).front();
}

TEST_F(HostingTest, PlayersFindTheirSessionOpen)
{
    const auto host = StartHost("first", Ports);
    Player ann(address, "ann"), bob(address, "bob"), eve(address, "eve");
    ann.Search();
    bob.Search();
    // Bob is asked only once Ann is matched, and both then know their match.
    ASSERT_TRUE(Becomes(30s, [&] { return ann.Status() == "Matched" && bob.Status() == "Matched"; }));
    const std::string session = "s_127.0.0.1_" + std::to_string(ann.Port());
    const std::string token = ann.Token();
    // Three ways to knock: a false token fails to prove who it is, Eve's token is real but she
    // isn't in this match, and Ann has both.
    EXPECT_EQ(Join(session, ann.self.playerId, "forged"), EndReason::InvalidAuthentication);
    EXPECT_EQ(Join(session, eve.self.playerId, eve.Token()), EndReason::ConnectionRefused);
    EXPECT_EQ(Join(session, ann.self.playerId, token), EndReason::Ok);

    // She has left, but he is still on his way. With him goes the last one: the port is free for others.
    EXPECT_FALSE(Becomes(1s, [&] { return bob.Status() == "Canceled"; }));
    EXPECT_EQ(Join(session, bob.self.playerId, bob.Token()), EndReason::Ok);
    EXPECT_TRUE(Becomes(20s, [&] { return bob.Status() == "Canceled"; }));
    // Asks the host to end in good order, which must give the exit code 0. If it doesn't, the log
    // goes into the message.
    host->Tell(SIGTERM);
    EXPECT_EQ(host->Wait(), 0) << Read(folder.path / "first.log");
}

TEST_F(HostingTest, AllPlayersOfAMatchComeInAtOnce)
{
    constexpr size_t Count = 8;
    // Replaces the queue for two that the fixture has made, before the first ticket is written.
    Operator(folder.path / "backend.db").SetQueue("Q_1v1", "EmptyRoom", Count, Count);
    const auto host = StartHost("first", Ports + 30);
    std::vector<std::unique_ptr<Player>> players;
    std::vector<std::pair<std::string, std::string>> idsAndTokens;
    for (size_t i = 0; i < Count; ++i) {
        Player& player = *players.emplace_back(std::make_unique<Player>(address, std::to_string(i)));
        player.Search();
        idsAndTokens.emplace_back(player.self.playerId, player.Token());
    }
    // One player is enough to ask, because a match needs all eight: if one has it, so have the
    // others, and all share the port.
    ASSERT_TRUE(Becomes(30s, [&] { return players[0]->Status() == "Matched"; }));
    const std::string session = "s_127.0.0.1_" + std::to_string(players[0]->Port());
    EXPECT_EQ(Join(session, idsAndTokens), std::vector<EndReason>(Count, EndReason::Ok));
}

TEST_F(HostingTest, AMatchThatCantBeginIsTriedOnceASecond)
{
    // A scene that can't be started, so each attempt to begin the match fails.
    Operator(folder.path / "backend.db").SetQueue("Q_1v1", "Nowhere", 2, 2);
    const auto host = StartHost("first", Ports + 40);
    Player ann(address, "ann"), bob(address, "bob");
    ann.Search();
    bob.Search();
    // Counts the lines of the host's log, which this test takes as the number of failed attempts.
    const auto failures = [&] {
        const std::string log = Read(folder.path / "first.log");
        return std::ranges::count(log, '\n');
    };
    // True once a ticket was cancelled. First the test waits for a failure while both tickets are
    // still good, then it watches for three seconds that they stay so.
    const auto keepAsking = [&] { return ann.Status() == "Canceled" || bob.Status() == "Canceled"; };
    EXPECT_TRUE(Becomes(20s, [&] { return !keepAsking() && failures() > 0; }));
    EXPECT_FALSE(Becomes(3s, keepAsking));
    // At about one attempt a second only a few lines fit into that time. A host that tried again
    // without a pause would write far more.
    EXPECT_LE(failures(), 5);
}

TEST_F(HostingTest, AnotherServerTakesOverWhenOneDies)
{
    Player ann(address, "ann"), bob(address, "bob");
    ann.Search();
    bob.Search();
    // Speaks to the backend as a host does but lives in the test and starts no match. No real host
    // runs yet, so the match can only go to this one.
    const HostConnection dying(address, serverKey);
    MatchesToStart taken;
    ASSERT_TRUE(Becomes(5s, [&] {
        ann.Status();
        dying.OfferPlaces({"127.0.0.1", {Ports + 9}, "Home", Ports + 8}, taken);
        return !taken.matches.empty();
    })); // and is never heard of again
    const auto host = StartHost("second", Ports + 10);
    EXPECT_TRUE(Becomes(30s, [&] { return ann.Status() == "Matched" && bob.Status() == "Matched"; }));

    // The match survives the process that began it, and the next one leaves it its port.
    const int port = ann.Port();
    // Only the host is killed, without a chance to tidy up. Its match belongs to the same group
    // but gets no signal.
    host->Tell(SIGKILL);
    host->Wait();
    // The same name, so the same data folder, and the same ports: it must notice that one of them
    // is in use by the match left behind.
    const auto next = StartHost("second", Ports + 10);
    Player cat(address, "cat"), dan(address, "dan");
    cat.Search();
    dan.Search();
    EXPECT_TRUE(Becomes(30s, [&] { return cat.Status() == "Matched" && dan.Status() == "Matched"; }));
    EXPECT_NE(cat.Port(), port);
    // Bob hasn't joined before. That he still can shows that the old match really runs and wasn't
    // merely spared its port.
    EXPECT_EQ(Join("s_127.0.0.1_" + std::to_string(port), bob.self.playerId, bob.Token()), EndReason::Ok);
}

TEST_F(HostingTest, ACrashEndsOnlyItsMatch)
{
    // Set only around the start of the host, which inherits it. The processes of later tests
    // don't.
    setenv("LOG", "info", 1);
    const auto host = StartHost("first", Ports + 20);
    std::vector<std::unique_ptr<Player>> players;
    // The names are the running count of players, so each call adds two new ones: 0 and 1, then 2
    // and 3. They pair up, so it's enough to wait for the last.
    const auto matchTwoMore = [&] {
        for (int i = 0; i < 2; ++i) {
            players.push_back(std::make_unique<Player>(address, std::to_string(players.size())));
            players.back()->Search();
        }
        Player& last = *players.back();
        return Becomes(30s, [&] { return last.Status() == "Matched"; });
    };
    unsetenv("LOG");
    ASSERT_TRUE(matchTwoMore());
    // A match writes into a folder named after its port, inside the host's data folder.
    const auto log = folder.path / "first/matches" / std::to_string(players.back()->Port()) / "log";
    const std::string process = std::to_string(host->id);
    // Linux lists the ids of a process's children here, with spaces between. The host has two at
    // this point, and the match is the second, so this is read before another match begins.
    std::istringstream children(Read("/proc/" + process + "/task/" + process + "/children"));
    pid_t pings = 0, match = 0;
    ASSERT_TRUE(children >> pings >> match);
    // A second match has to be running before the first one is killed, or there would be nothing
    // to survive the crash.
    ASSERT_TRUE(matchTwoMore());
    kill(match, SIGSEGV);
    EXPECT_THAT(Read(log), testing::HasSubstr("Open as")); // it says how far it came
    // Players 0 and 1 were in the match that crashed, 2 and 3 are in the other. The host goes on
    // and takes two more.
    EXPECT_TRUE(Becomes(10s, [&] { return players[0]->Status() == "Canceled"; }));
    EXPECT_EQ(players[2]->Status(), "Matched");
    EXPECT_TRUE(matchTwoMore());
}

// MATCHES=1000 in the environment plays so many.
TEST_F(HostingTest, MatchAfterMatchTakesNoMoreMemory)
{
    const char* const wanted = std::getenv("MATCHES");
    // Without the variable, 12 matches run as three rounds of min(12 / 3, 40) = 4. With 1000 it is
    // min(333, 40) = 40 at once, so 25 rounds.
    const int matches = wanted ? std::atoi(wanted) : 12, atOnce = std::min(matches / 3, 40);
    Operator(folder.path / "backend.db").SetQueue("Q_1v1", "ONE_V_ONE", 2, 2);
    const auto host = StartHost("first", Ports, atOnce);
    const auto memory = [&host] { // KB of the host's own
        const std::string status = Read("/proc/" + std::to_string(host->id) + "/status");
        // Skips the eight characters of "RssAnon:"; atol then passes over the spaces and stops at
        // the unit.
        return std::atol(status.c_str() + status.find("RssAnon:") + 8);
    };
    long before = 0;
    for (int played = 0; played < matches; played += atOnce) {
        std::vector<std::unique_ptr<Player>> players;
        for (int i = 0; i < 2 * atOnce; ++i) {
            // Different in every round: with four at once the first has 0 to 7, and the second,
            // with played at 4, has 8 to 15.
            players.push_back(std::make_unique<Player>(address, std::to_string(2 * played + i)));
            players.back()->Search();
        }
        std::map<int, std::vector<std::pair<std::string, std::string>>> byPort;
        // Who plays with whom is up to the backend, so the players are sorted by the port they
        // were given and each pair can then join together.
        for (const auto& player : players) {
            ASSERT_TRUE(Becomes(60s, [&] { return player->Status() == "Matched"; }));
            byPort[player->Port()].emplace_back(player->self.playerId, player->Token());
        }
        for (const auto& [port, both] : byPort) // who come, and leave again
            EXPECT_EQ(Join("s_127.0.0.1_" + std::to_string(port), both),
                      std::vector<EndReason>(2, EndReason::Ok));
        // Measured after the first round and not before it, so what the host sets up once for its
        // first matches doesn't count as growth.
        if (played == 0)
            before = memory();
    }
    const long after = memory();
    RecordProperty("KB_before", std::to_string(before));
    RecordProperty("KB_after", std::to_string(after));
    // The allowance is the same for any number of matches, so with more of them even a small loss
    // in each would show.
    EXPECT_LT(after, before + 1000) << "KB after " << matches << " matches";
}

} // namespace
