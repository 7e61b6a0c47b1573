#pragma once

#include "backend/LatencyProbe.h"
#include "backend/MatchRequests.h"
#include "backend/Operation.h"
#include "backend/Result.h"

#include <filesystem>
#include <functional>
#include <memory>

namespace Backend {

using Done = std::function<void(const Result&)>;
template <class Reply> using Answer = std::function<void(const Result&, const Reply&)>;

// Makes the next calls go wrong, for tests and for trying out how the game copes.
struct Fault
{
    std::optional<Operation> operation; // none: any operation
    int calls = 1;                      // how many calls it befalls
    int code = Success;                 // other than Success: the backend refuses and does nothing
    bool answerLost = false;            // the backend does it, but the caller hears ServiceUnavailable
    int delay = 0;                      // the answer is held back for so many calls of Poll
};

// A player's line to the backend. Calls return at once and are worked off in the order sent; their
// answers arrive within Poll, on the thread that calls it. The session of the latest sign-in whose answer
// arrived is used for all calls made after it.
class Client
{
public:
    // Carries the backend inside, with its data in a file that is created when missing.
    // ":memory:" keeps the data only as long as the client.
    static std::unique_ptr<Client> Embedded(const std::filesystem::path& databaseFile);

    // Talks to a tovak-backend, for example at "http://127.0.0.1:8750" or "https://play.example.org".
    static std::unique_ptr<Client> Remote(const std::string& address);

    // What was sent is still worked off (unless the backend can't be reached); no answers arrive any more.
    ~Client();

    // Hands out the answers that are there. Call it once a frame.
    void Poll();

    // Blocks until everything sent so far is worked off, so that the next Poll has the answers. It makes
    // runs without a display repeatable.
    void Wait();

    bool IsSignedIn() const;
    void SignOut(); // forgets the session; the next calls are answered with NotAuthenticated

    void Inject(const Fault& fault);
    void ClearFaults();

    void SignInWithAuthCode(SignInWithAuthCodeRequest request, Answer<SignedIn> answer);
    void SignInWithDevice(SignInWithDeviceRequest request, Answer<SignedIn> answer);
    void SignInWithEmail(SignInWithEmailRequest request, Answer<SignedIn> answer);
    void RegisterUser(RegisterUserRequest request, Answer<SignedIn> answer);

    void GetAccountInfo(Answer<AccountInfo> answer);
    void LinkAuthCode(LinkAuthCodeRequest request, Done done);
    void LinkDevice(LinkDeviceRequest request, Done done);
    void UnlinkDevice(UnlinkDeviceRequest request, Done done);
    void SetDisplayName(SetDisplayNameRequest request, Answer<DisplayName> answer);
    // "DELETE_MASTER_PLAYER_ACCOUNT" deletes the player and answers with the name of an error code.
    void RunFunction(RunFunctionRequest request, Answer<FunctionResult> answer);

    void GetPlayerData(GetPlayerDataRequest request, Answer<DataEntries> answer);
    void UpdatePlayerData(UpdatePlayerDataRequest request, Done done);
    void GetReadOnlyData(GetReadOnlyDataRequest request, Answer<DataEntries> answer);
    void GetTitleData(GetTitleDataRequest request, Answer<DataEntries> answer);

    void GetObjects(GetObjectsRequest request, Answer<EntityObjects> answer);
    void DeleteObjects(DeleteObjectsRequest request, Done done);

    void GetLeaderboard(GetLeaderboardRequest request, Answer<Leaderboard> answer);
    void GetLeaderboardAroundPlayer(GetLeaderboardAroundPlayerRequest request, Answer<Leaderboard> answer);

    void GetNetworkingToken(GetNetworkingTokenRequest request, Answer<NetworkingToken> answer);
    void CheckNetworkingToken(CheckNetworkingTokenRequest request, Done done);

    // Matches, for players. A probe asks for the regions, pings them and answers with those that were
    // reached; with ServiceUnavailable when there are some and none was.
    void ProbeLatencies(ProbeSettings settings, Answer<RegionLatencies> answer);
    void CreateMatchTicket(CreateMatchTicketRequest request, Answer<MatchTicket> answer);
    void GetMatchTicket(GetMatchTicketRequest request, Answer<MatchTicketState> answer);
    void CancelMatchTicket(CancelMatchTicketRequest request, Done done);
    void CancelAllMatchTickets(CancelAllMatchTicketsRequest request, Done done);
    void GetMatch(GetMatchRequest request, Answer<MatchServer> answer);

    // Sessions that players hold themselves.
    void AnnounceSession(AnnounceSessionRequest request, Done done);
    void WithdrawSession(WithdrawSessionRequest request, Done done);
    void FindSessions(FindSessionsRequest request, Answer<OpenSessions> answer);
    void FindOrAnnounceSession(FindOrAnnounceSessionRequest request, Answer<OpenSessions> answer);

    // For match servers, who sign in with a key instead of an account. CheckNetworkingToken is theirs too.
    void UseServerKey(const std::string& key);
    void MatchIsOpen(MatchIsOpenRequest request, Done done);
    void MatchEnded(MatchEndedRequest request, Done done);
    void AddRankPoints(AddRankPointsRequest request, Done done);

private:
    class Worker;
    explicit Client(std::unique_ptr<Worker> worker);
    std::unique_ptr<Worker> worker;
};

} // namespace Backend
