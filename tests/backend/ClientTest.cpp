// What the game relies on, told twice: with the backend inside the game, and with a server.
#include "tests/backend/World.h"

#include "backend/HostConnection.h"
#include "backend/Operator.h"
#include "backend/PlatformIdentity.h"

#include <csignal>
#include <gmock/gmock.h>
#include <sys/wait.h>
#include <unistd.h>

using namespace Backend;
using testing::ElementsAre;
using testing::IsEmpty;
using testing::Pair;
using testing::UnorderedElementsAre;

namespace {

// Each test runs twice, and the parameter decides only how Connect reaches the data. All clients
// of one test work on the same file, so they see each other's accounts, and an Operator opened on
// that file changes what they are told.
class ClientTest : public testing::TestWithParam<const char*>
{
protected:
    ClientTest()
    {
        if (std::string(GetParam()) == "Remote")
            server = std::make_unique<RunningServer>(file);
    }

    std::unique_ptr<Client> Connect()
    {
        return server ? Client::Remote("http://127.0.0.1:" + std::to_string(server->port))
                      : Client::Embedded(file);
    }

    SignedIn SignIn(Client& client, const std::string& device)
    {
        // The flag asks for an account to be created if the device has none, so the helper serves
        // for the first sign-in as well as for later ones.
        const auto heard = Ask(client, SignInWithDeviceRequest{device, true});
        EXPECT_EQ(heard.code, Success) << heard.result.message;
        return heard.reply;
    }

    // The order of these members matters: file is built from folder, and server, declared last, is
    // destroyed first, while its folder still exists.
    TemporaryFolder folder;
    std::filesystem::path file = folder.path / "backend.db";
    std::unique_ptr<RunningServer> server;
};

INSTANTIATE_TEST_SUITE_P(Everywhere, ClientTest, testing::Values("Embedded", "Remote"),
                         [](const auto& info) { return std::string(info.param); });

TEST_P(ClientTest, AnswersOnlyWithinPoll)
{
    const auto client = Connect();
    int answers = 0;
    client->Send(SignInWithDeviceRequest{"phone", true}, [&](const Result&, const SignedIn&) { ++answers; });
    // Once Wait returns, the answer has come in but is held. Neither the listener nor the client's
    // own state has changed until Poll, so the game sees a sign-in happen only at the moment it
    // polls.
    client->Wait();
    EXPECT_EQ(answers, 0);
    EXPECT_FALSE(client->IsSignedIn());
    client->Poll();
    EXPECT_EQ(answers, 1);
    EXPECT_TRUE(client->IsSignedIn());
}

TEST_P(ClientTest, KeepsAnAccountForEachIdentity)
{
    const auto client = Connect();
    // Without the flag an unknown device is refused and nothing is created, which is why the next
    // sign-in still reports a new account.
    EXPECT_EQ(Ask(*client, SignInWithDeviceRequest{"phone", false}).code, AccountNotFound);
    const SignedIn created = SignIn(*client, "phone");
    EXPECT_TRUE(created.newlyCreated);
    const SignedIn again = SignIn(*client, "phone");
    EXPECT_FALSE(again.newlyCreated);
    EXPECT_EQ(again.playerId, created.playerId);
    EXPECT_EQ(again.entityKey, created.entityKey);
    // A client that is signed in may sign in as somebody else, and from then on acts for that
    // account.
    EXPECT_NE(SignIn(*client, "other phone").playerId, created.playerId);

    const SignInWithEmailRequest email{"ann@example.org", "long live dogs", false};
    EXPECT_EQ(Ask(*client, email).code, AccountNotFound);
    // Registering also signs the client in: the account read next is the new one, no longer that
    // of the other phone.
    const auto registered =
        Ask(*client, RegisterUserRequest{"ann@example.org", "long live dogs", "ann", "Ann"});
    EXPECT_EQ(registered.code, Success);
    EXPECT_EQ(AccountOf(*client).displayName, "Ann");
    EXPECT_EQ(Ask(*client, email).reply.playerId, registered.reply.playerId);
    // The address differs from the registered one in case only, and the password is wrong.
    // InvalidCredentials in spite of the creation flag shows that the address was matched
    // regardless of case; otherwise a second account would have been made.
    EXPECT_EQ(Ask(*client, SignInWithEmailRequest{"Ann@example.org", "long live cats", true}).code,
              InvalidCredentials);
}

TEST_P(ClientTest, KnowsAPlatformPlayerByHisSignature)
{
    const PlatformIdentity identity(folder.path / "platform.key");
    const auto client = Connect();
    EXPECT_EQ(Ask(*client, SignInWithAuthCodeRequest{identity.CreateAuthCode(), false}).code,
              AccountNotFound);
    // Kept in a variable because the same code is presented a second time below; the other
    // attempts each get a code of their own.
    const std::string code = identity.CreateAuthCode();
    const auto created = Ask(*client, SignInWithAuthCodeRequest{code, true});
    EXPECT_TRUE(created.reply.newlyCreated);
    EXPECT_EQ(AccountOf(*client).platformPlayerId, identity.PlayerId());

    EXPECT_EQ(Ask(*client, SignInWithAuthCodeRequest{code, true}).code, InvalidCredentials); // used up
    std::string forged = identity.CreateAuthCode();
    // Swaps the first character for one that surely differs: '0' becomes '1', and whatever else
    // becomes '0'.
    forged.front() = forged.front() == '0' ? '1' : '0';
    EXPECT_EQ(Ask(*client, SignInWithAuthCodeRequest{forged, true}).code, InvalidCredentials);

    // A second identity made from the same key file is the same player, so the key in the file,
    // not the object, is what the account hangs on.
    const PlatformIdentity sameFile(folder.path / "platform.key");
    const auto again = Ask(*client, SignInWithAuthCodeRequest{sameFile.CreateAuthCode(), true});
    EXPECT_EQ(again.reply.playerId, created.reply.playerId);
}

TEST_P(ClientTest, LinksIdentities)
{
    const PlatformIdentity identity(folder.path / "platform.key");
    const auto owner = Connect();
    const auto taker = Connect();
    SignIn(*owner, "phone");
    SignIn(*taker, "tablet");

    // The flag tells whether the device may be taken from its present owner. Without it the link
    // is refused and the owner keeps the device.
    EXPECT_EQ(Ask(*taker, LinkDeviceRequest{"phone", false}), IdentityAlreadyLinked);
    EXPECT_EQ(AccountOf(*owner).deviceId, "phone");
    EXPECT_EQ(Ask(*taker, LinkDeviceRequest{"phone", true}), Success);
    EXPECT_EQ(AccountOf(*taker).deviceId, "phone");
    // A device belongs to one account at a time, so the forced link has removed it from the first.
    EXPECT_EQ(AccountOf(*owner).deviceId, "");

    // An account holds one device: linking the phone has replaced the tablet, so there is no
    // tablet left to unlink.
    EXPECT_EQ(Ask(*taker, UnlinkDeviceRequest{"tablet"}), InvalidRequest);
    // The platform account is linked before the phone is given up, so the account keeps an
    // identity throughout.
    EXPECT_EQ(Ask(*taker, LinkAuthCodeRequest{identity.CreateAuthCode()}), Success);
    EXPECT_EQ(Ask(*taker, UnlinkDeviceRequest{"phone"}), Success);
    EXPECT_EQ(AccountOf(*taker).deviceId, "");
    // The platform account isn't taken from whoever has it.
    EXPECT_EQ(Ask(*owner, LinkAuthCodeRequest{identity.CreateAuthCode()}), IdentityAlreadyLinked);
    EXPECT_EQ(AccountOf(*taker).platformPlayerId, identity.PlayerId());
}

TEST_P(ClientTest, ChecksDisplayNames)
{
    const auto first = Connect();
    const auto second = Connect();
    SignIn(*first, "phone");
    SignIn(*second, "tablet");
    // Blanks around a name are cut off before it is stored.
    const auto named = Ask(*first, SetDisplayNameRequest{"  Dazu "});
    EXPECT_EQ(named.reply.displayName, "Dazu");
    EXPECT_EQ(AccountOf(*first).displayName, "Dazu");
    // Names are compared regardless of case, but a player's own name doesn't count as taken, so he
    // may change its capitals.
    EXPECT_EQ(Ask(*first, SetDisplayNameRequest{"dazu"}).code, Success); // his own

    // Beside names that are taken in some spelling, the table has empty and blank ones, a control
    // character, and a profanity spread out by punctuation and digits. The last two consist only
    // of characters that show nothing: a no-break and an ideographic space, then two marks for the
    // direction of text.
    const struct
    {
        const char* name;
        int code;
    } refused[] = {
        {"Dazu", NameNotAvailable},       {"DAZU", NameNotAvailable},      {"", InvalidRequest},
        {" \t", InvalidRequest},          {"Da\nzu", InvalidRequest},      {"F.u.C_k 7", ProfaneDisplayName},
        {"\u00A0\u3000", InvalidRequest}, {"\u200E\u202E", InvalidRequest}};
    for (const auto& [name, code] : refused)
        EXPECT_EQ(Ask(*second, SetDisplayNameRequest{name}).code, code) << name;
    // None of the refused requests left a trace.
    EXPECT_EQ(AccountOf(*second).displayName, "");
}

TEST_P(ClientTest, AppliesUpdatesInTheOrderSent)
{
    const auto client = Connect();
    SignIn(*client, "phone");
    // 51 updates are sent without waiting for any answer. If they were applied in another order,
    // save_1 might end with a number other than 50. The second key runs through key0, key1 and
    // key2.
    for (int i = 0; i <= 50; ++i)
        client->Send(UpdatePlayerDataRequest{
            {{"save_1", std::to_string(i)}, {"key" + std::to_string(i % 3), "x"}}, {}});
    // One update can write and remove at once: key1 and key2 go while device_id comes, which
    // leaves key0 and save_1 of the earlier ones.
    EXPECT_EQ(Ask(*client, UpdatePlayerDataRequest{{{"device_id", "phone"}}, {"key1", "key2"}}), Success);
    EXPECT_THAT(Ask(*client, GetPlayerDataRequest{}).reply.values,
                ElementsAre(Pair("device_id", "phone"), Pair("key0", "x"), Pair("save_1", "50")));
    // A key that isn't stored is left out of the reply; it is neither an error nor an empty text.
    EXPECT_THAT(Ask(*client, GetPlayerDataRequest{{"save_1", "save_2"}}).reply.values,
                ElementsAre(Pair("save_1", "50")));

    // One bad entry spoils the whole update.
    EXPECT_EQ(
        Ask(*client, UpdatePlayerDataRequest{{{"save_1", "new"}, {"save_2", std::string(3001, 'x')}}, {}}),
        InvalidRequest);
    // The new save_1 was fine by itself, but the value of 3001 characters beside it was refused,
    // so the old number still stands.
    EXPECT_EQ(Ask(*client, GetPlayerDataRequest{{"save_1"}}).reply.values.at("save_1"), "50");
}

TEST_P(ClientTest, RefusesAnUpdateThatBuildsOnAnotherState)
{
    const auto client = Connect();
    SignIn(*client, "phone");
    // The last part of the request names a key and the beginnings that its stored value may have.
    // The update is applied only if nothing is stored there or the stored value starts with one of
    // them.
    const auto write = [&](const char* state, std::vector<std::string> known) {
        return Ask(*client, UpdatePlayerDataRequest{{{"state", state}}, {}, {"state", std::move(known)}});
    };
    EXPECT_EQ(write("a1.", {"a"}), Success); // nothing was stored
    EXPECT_EQ(write("a2.", {"a"}), Success);
    // The stored value is "a2.", which starts with neither "b" nor "a1.", so a writer who last saw
    // "a1." is turned away. The next attempt names "a2." and goes through.
    EXPECT_EQ(write("b1.", {"b", "a1."}), DataChanged);
    EXPECT_EQ(write("b1.", {"b", "a2."}), Success);
    // Now "b1." is stored, and the first writer, who knows only values that begin with "a", is the
    // one refused.
    EXPECT_EQ(write("a3.", {"a"}), DataChanged);
    EXPECT_EQ(Ask(*client, GetPlayerDataRequest{}).reply.values.at("state"), "b1.");
}

TEST_P(ClientTest, ServesWhatOnlyTheOperatorWrites)
{
    const auto client = Connect();
    const SignedIn player = SignIn(*client, "phone");
    // A new file already has values for the first two names. The third has none and is missing
    // from the reply.
    EXPECT_THAT(Ask(*client, GetTitleDataRequest{{"ANDROID_VERSION", "MP", "IOS_VERSION"}}).reply.values,
                ElementsAre(Pair("ANDROID_VERSION", "1"), Pair("MP", "1")));
    EXPECT_THAT(Ask(*client, GetReadOnlyDataRequest{{"ban_data"}}).reply.values, IsEmpty());

    // Works on the file directly, beside the running client. What it writes shows in the client's
    // next requests, without a new sign-in.
    Operator backend(file);
    backend.SetTitleData("MP", "0");
    backend.SetReadOnlyData(player.playerId, "ban_data", "{}");
    backend.SetObject(player.playerId, "reward", R"({"RankName":"MP_RANK_1V1","Tier":2})");
    // An object has to be well-formed JSON. The failed call leaves the earlier reward in place, as
    // the reply below shows.
    EXPECT_THROW(backend.SetObject(player.playerId, "reward", "{"), std::exception);
    EXPECT_THROW(backend.SetReadOnlyData("nobody", "ban_data", "{}"), std::exception);

    EXPECT_EQ(Ask(*client, GetTitleDataRequest{{"MP"}}).reply.values.at("MP"), "0");
    EXPECT_EQ(Ask(*client, GetReadOnlyDataRequest{{"ban_data"}}).reply.values.at("ban_data"), "{}");
    EXPECT_THAT(Ask(*client, GetObjectsRequest{player.entityKey}).reply.objects,
                ElementsAre(Pair("reward", R"({"RankName":"MP_RANK_1V1","Tier":2})")));

    // Knowing a player's entity key isn't enough: objects are read and deleted only in the session
    // of the player they belong to.
    const auto stranger = Connect();
    SignIn(*stranger, "tablet");
    EXPECT_EQ(Ask(*stranger, GetObjectsRequest{player.entityKey}).code, NotAllowed);
    EXPECT_EQ(Ask(*stranger, DeleteObjectsRequest{player.entityKey, {"reward"}}), NotAllowed);
    EXPECT_EQ(Ask(*client, DeleteObjectsRequest{player.entityKey, {"reward"}}), Success);
    EXPECT_THAT(Ask(*client, GetObjectsRequest{player.entityKey}).reply.objects, IsEmpty());
}

TEST_P(ClientTest, RanksPlayersUntilTheReset)
{
    Operator backend(file);
    std::vector<std::unique_ptr<Client>> clients;
    std::vector<SignedIn> players;
    // Positions count from 0, so the board reads 50, 50, 40, 30. Players 1 and 3 are level, and
    // which of them stands first is left open by the checks below.
    for (const int points : {30, 50, 40, 50}) {
        clients.push_back(Connect());
        players.push_back(SignIn(*clients.back(), "phone " + std::to_string(players.size())));
        backend.AddPoints(players.back().playerId, "MP_RANK_1V1", points);
    }
    Ask(*clients[0], SetDisplayNameRequest{"Dazu"});
    // Starts at position 1 and takes three rows: one of the players with 50 points, then the one
    // with 40, then the one with 30 at position 3.
    const auto page = Ask(*clients[0], GetLeaderboardRequest{"MP_RANK_1V1", 1, 3});
    ASSERT_EQ(page.reply.rows.size(), 3u);
    EXPECT_EQ(page.reply.rows[1].playerId, players[2].playerId);
    EXPECT_EQ(page.reply.rows[2].displayName, "Dazu");
    EXPECT_EQ(page.reply.rows[2].position, 3);
    EXPECT_EQ(page.reply.rows[2].value, 30);
    EXPECT_GT(page.reply.nextReset, std::chrono::system_clock::now());

    // With room for a single row, the page around a player is that player alone.
    const auto around = [&](std::size_t who) {
        return Ask(*clients[who], GetLeaderboardAroundPlayerRequest{"MP_RANK_1V1", 1}).reply.rows;
    };
    for (std::size_t who = 0; who < players.size(); ++who) {
        ASSERT_EQ(around(who).size(), 1u);
        EXPECT_EQ(around(who)[0].playerId, players[who].playerId);
    }
    EXPECT_EQ(around(0)[0].position, 3);
    EXPECT_EQ(Ask(*clients[0], GetLeaderboardRequest{"MP_RANK_2V2", 0, 3}).code, LeaderboardNotFound);
    EXPECT_EQ(Ask(*clients[0], GetLeaderboardRequest{"MP_RANK_1V1", 0, 0}).code, InvalidRequest);

    using namespace std::chrono;
    // Whole seconds, so that the exact comparison with the next reset doesn't depend on fractions.
    const Time reset = floor<seconds>(system_clock::now()) - hours(1);
    // The reset is already an hour overdue, and by the time the next request is answered it has
    // been carried out.
    backend.SetNextReset("MP_RANK_1V1", reset);
    const auto afterwards = Ask(*clients[0], GetLeaderboardRequest{"MP_RANK_1V1", 0, 100});
    EXPECT_THAT(afterwards.reply.rows, IsEmpty());
    // The next week is counted from the moment the reset was due, not from when it was noticed, so
    // a late one doesn't shift the schedule.
    EXPECT_EQ(afterwards.reply.nextReset, reset + days(7));
    EXPECT_THAT(around(0), IsEmpty());
    std::vector<std::string> rewards;
    for (std::size_t who = 0; who < players.size(); ++who)
        for (const auto& [name, data] :
             Ask(*clients[who], GetObjectsRequest{players[who].entityKey}).reply.objects)
            rewards.push_back(data);
    const auto tier = [](int number) {
        return R"({"RankName":"MP_RANK_1V1","Tier":)" + std::to_string(number) + "}";
    };
    // Position 0 earns tier 1, positions 1 and 2 tier 2, and position 3 tier 3. The order is
    // ignored because either of the two level players may have come first.
    EXPECT_THAT(rewards, UnorderedElementsAre(tier(1), tier(2), tier(2), tier(3)));
}

TEST_P(ClientTest, VouchesForPlayersInMatches)
{
    const auto player = Connect();
    const auto host = Connect();
    const std::string id = SignIn(*player, "phone").playerId;
    const std::string hostId = SignIn(*host, "tablet").playerId;
    const std::string token = Ask(*player, GetNetworkingTokenRequest{"matches"}).reply.token;
    // A token holds for one player and one purpose. A check with the wrong player or the wrong
    // purpose is refused without using the token up, or the correct check below would fail.
    EXPECT_EQ(Ask(*host, CheckNetworkingTokenRequest{"matches", hostId, token}), InvalidCredentials);
    EXPECT_EQ(Ask(*host, CheckNetworkingTokenRequest{"chat", id, token}), InvalidCredentials);
    EXPECT_EQ(Ask(*host, CheckNetworkingTokenRequest{"matches", id, ""}), InvalidCredentials);
    EXPECT_EQ(Ask(*host, CheckNetworkingTokenRequest{"matches", id, token}), Success);
    // The successful check has used it up, so nobody can join with it again.
    EXPECT_EQ(Ask(*host, CheckNetworkingTokenRequest{"matches", id, token}), InvalidCredentials);
}

// A server stands here while somebody looks how far it is.
TEST_P(ClientTest, MeasuresHowFarTheRegionsAre)
{
    if (!server)
        return; // match servers need one of their own
    const auto player = Connect();
    SignIn(*player, "phone");
    // The answer may need a second round of Wait and Poll. The listener writes into a local
    // variable, so both rounds are done before the lambda returns.
    const auto probe = [&] {
        Heard<RegionLatencies> heard;
        player->ProbeLatencies({std::chrono::milliseconds(100), 3, 4},
                               [&](const Result& result, const RegionLatencies& found) {
                                   heard = {result.code, found, result};
                               });
        for (int i = 0; i < 2; ++i) {
            player->Wait();
            player->Poll();
        }
        return heard;
    };
    // With no places on offer the probe succeeds and finds nothing. That differs from the case
    // below, where a place is offered but doesn't answer.
    EXPECT_EQ(probe().code, Success); // there is none yet
    EXPECT_THAT(probe().reply.latencies, IsEmpty());

    // A match server identifies itself with a key made by the operator, not with a player's
    // ticket.
    const HostConnection host("http://127.0.0.1:" + std::to_string(server->port),
                              Operator(file).CreateServerKey("test"));
    MatchesToStart none;
    // Derived from the process id so that tests running side by side rarely collide: process 12345
    // gets 9345, and the silent region 9346.
    const int port = 9000 + getpid() % 1000; // below those that the system hands out
    ASSERT_EQ(host.OfferPlaces({"127.0.0.1", {}, "Near", port}, none).code, Success);
    EXPECT_EQ(probe().code, ServiceUnavailable);

    // The child only answers pings. It leaves through _exit, which runs no destructors, so its
    // copies of the folder and the server are not torn down under the parent.
    const pid_t answering = fork();
    if (answering == 0) {
        AnswerPings(port);
        _exit(1);
    }
    // A region that never answers must be left out of the result without spoiling the one that
    // does.
    ASSERT_EQ(host.OfferPlaces({"127.0.0.2", {}, "Silent", port + 1}, none).code, Success);
    Heard<RegionLatencies> heard;
    // While the child lives, waitpid returns 0 and the probe is repeated. Should the child end
    // early, the loop ends too, and the test fails instead of hanging.
    while (heard.code != Success && waitpid(answering, nullptr, WNOHANG) == 0) // it may take long to begin
        heard = probe();
    kill(answering, SIGKILL);
    waitpid(answering, nullptr, 0);
    ASSERT_EQ(heard.reply.latencies.size(), 1u);
    EXPECT_EQ(heard.reply.latencies[0].region, "Near");
    EXPECT_LT(heard.reply.latencies[0].latency, 100);
}

TEST_P(ClientTest, ForgetsADeletedPlayer)
{
    const auto client = Connect();
    const std::string id = SignIn(*client, "phone").playerId;
    Ask(*client, UpdatePlayerDataRequest{{{"save_1", "x"}}, {}});
    EXPECT_EQ(Ask(*client, RunFunctionRequest{"MAKE_ME_RICH"}).code, FunctionNotFound);
    const auto deletion = Ask(*client, RunFunctionRequest{"DELETE_MASTER_PLAYER_ACCOUNT"});
    // The outcome of the function itself stands in the reply's text and has to be read from there.
    EXPECT_EQ(ReadErrorCode(deletion.reply.text), Success);
    // The ticket ends with the account, though the client never signed out.
    EXPECT_EQ(Ask(*client, GetPlayerDataRequest{}).code, NotAuthenticated);
    // The device is free again and begins a new account, with none of the old data.
    EXPECT_NE(SignIn(*client, "phone").playerId, id);
    EXPECT_THAT(Ask(*client, GetPlayerDataRequest{}).reply.values, IsEmpty());
}

// Every request but a sign-in needs a live ticket.
TEST_P(ClientTest, AsksForASession)
{
    const auto client = Connect();
    const auto expectRefusals = [&] {
        std::vector<int> codes;
        // Some requests are answered with a result alone, others with a reply as well, hence two
        // listeners. Both write to codes, so Wait and Poll must come before the lambda ends.
        const auto note = [&](const Result& result) { codes.push_back(result.code); };
        const auto noteAnswer = [&](const Result& result, const auto&) { codes.push_back(result.code); };
        client->Send(GetAccountInfoRequest(), noteAnswer);
        client->Send(LinkAuthCodeRequest{"code"}, note);
        client->Send(LinkDeviceRequest{"phone", true}, note);
        client->Send(UnlinkDeviceRequest{"phone"}, note);
        client->Send(SetDisplayNameRequest{"Dazu"}, noteAnswer);
        client->Send(RunFunctionRequest{"DELETE_MASTER_PLAYER_ACCOUNT"}, noteAnswer);
        client->Send(GetPlayerDataRequest{}, noteAnswer);
        client->Send(UpdatePlayerDataRequest{{{"save_1", "x"}}, {}}, note);
        client->Send(GetReadOnlyDataRequest{}, noteAnswer);
        client->Send(GetTitleDataRequest{}, noteAnswer);
        client->Send(GetObjectsRequest{}, noteAnswer);
        client->Send(DeleteObjectsRequest{}, note);
        client->Send(GetLeaderboardRequest{"MP_RANK_1V1"}, noteAnswer);
        client->Send(GetLeaderboardAroundPlayerRequest{"MP_RANK_1V1"}, noteAnswer);
        client->Send(GetNetworkingTokenRequest{"matches"}, noteAnswer);
        client->Send(CheckNetworkingTokenRequest{}, note);
        client->ProbeLatencies({}, noteAnswer);
        client->Send(CreateMatchTicketRequest{}, noteAnswer);
        client->Send(GetMatchTicketRequest{}, noteAnswer);
        client->Send(CancelMatchTicketRequest{}, note);
        client->Send(CancelAllMatchTicketsRequest{}, note);
        client->Send(GetMatchRequest{}, noteAnswer);
        client->Send(AnnounceSessionRequest{}, note);
        client->Send(WithdrawSessionRequest{}, note);
        client->Send(FindSessionsRequest{}, noteAnswer);
        client->Send(FindOrAnnounceSessionRequest{}, noteAnswer);
        client->Wait();
        client->Poll();
        // One code for each of the 25 requests sent and one for the probe; a request added above
        // raises the number. Many of them are empty, yet none is called invalid, so the session is
        // checked first.
        EXPECT_EQ(codes, std::vector<int>(26, NotAuthenticated));
    };
    expectRefusals();
    SignIn(*client, "phone");
    client->SignOut();
    // Signing out has to bring back the very same refusals, although the account still exists.
    expectRefusals();
}

} // namespace
