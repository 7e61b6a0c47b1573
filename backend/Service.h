#pragma once

#include "backend/Accounts.h"
#include "backend/Call.h"
#include "backend/Clock.h"
#include "backend/Database.h"
#include "backend/Leaderboards.h"
#include "backend/MeetingPlace.h"
#include "backend/Sessions.h"

#include <memory>

namespace Backend {

// Answers the calls, for the game that carries it inside as for the server. Used by one thread at a time;
// many of them may share a file.
class Service
{
public:
    explicit Service(const std::filesystem::path& databaseFile, Clock clock = SystemTime,
                     std::shared_ptr<MeetingPlace> meetingPlace = std::make_shared<MeetingPlace>());

    // Never throws. A call that isn't answered with success has changed nothing in anyone's account.
    Result Answer(const Call& call, Reply& reply);
    void RequireSoundData() { database.RequireSound(); }

private:
    SignedIn Handle(const Call& call, const SignInWithAuthCodeRequest& request);
    SignedIn Handle(const Call& call, const SignInWithDeviceRequest& request);
    SignedIn Handle(const Call& call, const SignInWithEmailRequest& request);
    SignedIn Handle(const Call& call, const RegisterUserRequest& request);
    AccountInfo Handle(const Call& call, const GetAccountInfoRequest& request);
    void Handle(const Call& call, const LinkAuthCodeRequest& request);
    void Handle(const Call& call, const LinkDeviceRequest& request);
    void Handle(const Call& call, const UnlinkDeviceRequest& request);
    DisplayName Handle(const Call& call, const SetDisplayNameRequest& request);
    FunctionResult Handle(const Call& call, const RunFunctionRequest& request);
    DataEntries Handle(const Call& call, const GetPlayerDataRequest& request);
    void Handle(const Call& call, const UpdatePlayerDataRequest& request);
    DataEntries Handle(const Call& call, const GetReadOnlyDataRequest& request);
    DataEntries Handle(const Call& call, const GetTitleDataRequest& request);
    EntityObjects Handle(const Call& call, const GetObjectsRequest& request);
    void Handle(const Call& call, const DeleteObjectsRequest& request);
    Leaderboard Handle(const Call& call, const GetLeaderboardRequest& request);
    Leaderboard Handle(const Call& call, const GetLeaderboardAroundPlayerRequest& request);
    NetworkingToken Handle(const Call& call, const GetNetworkingTokenRequest& request);
    void Handle(const Call& call, const CheckNetworkingTokenRequest& request);
    Regions Handle(const Call& call, const GetRegionsRequest& request);
    MatchTicket Handle(const Call& call, const CreateMatchTicketRequest& request);
    MatchTicketState Handle(const Call& call, const GetMatchTicketRequest& request);
    void Handle(const Call& call, const CancelMatchTicketRequest& request);
    void Handle(const Call& call, const CancelAllMatchTicketsRequest& request);
    MatchServer Handle(const Call& call, const GetMatchRequest& request);
    void Handle(const Call& call, const AnnounceSessionRequest& request);
    void Handle(const Call& call, const WithdrawSessionRequest& request);
    OpenSessions Handle(const Call& call, const FindSessionsRequest& request);
    OpenSessions Handle(const Call& call, const FindOrAnnounceSessionRequest& request);
    MatchesToStart Handle(const Call& call, const OfferPlacesRequest& request);
    void Handle(const Call& call, const MatchIsOpenRequest& request);
    void Handle(const Call& call, const MatchEndedRequest& request);
    void Handle(const Call& call, const AddRankPointsRequest& request);

    std::string PlayerOf(const Call& call) { return sessions.PlayerOf(call.ticket, clock()); }
    std::string OwnerOf(const Call& call, const EntityKey& entity);
    bool IsMatchServer(const Call& call);
    void RequireMatchServer(const Call& call);
    void RequireNoBan(const std::string& playerId);
    Queue FindQueue(const std::string& name);
    void RequireUnchanged(const std::string& playerId, const DataCondition& condition);
    std::string UseAuthCode(const std::string& authCode);
    SignedIn OpenSession(const Accounts::Account& account);

    Clock clock;
    Database database;
    Accounts accounts;
    Sessions sessions;
    Leaderboards leaderboards;
    std::shared_ptr<MeetingPlace> meetingPlace;
};

} // namespace Backend
