#include "backend/Client.h"

#include "backend/EmbeddedConnection.h"
#include "backend/RemoteConnection.h"

#include <condition_variable>
#include <deque>
#include <future>
#include <mutex>
#include <thread>

namespace Backend {

// Works off the calls on a thread of its own and keeps their answers until they are asked for.
class Client::Worker
{
public:
    explicit Worker(std::unique_ptr<Connection> connection)
        : connection(std::move(connection)), thread([this] { Run(); })
    {
    }

    ~Worker()
    {
        {
            const std::lock_guard lock(mutex);
            stopping = true;
        }
        endProbes.request_stop();
        changed.notify_all();
        thread.join();
    }

    template <class Kind> void Send(Request request, Answer<Kind> answer)
    {
        Send(std::move(request), Kind(),
             [answer = std::move(answer)](const Result& result, const Reply& reply) {
                 const Kind* kind = std::get_if<Kind>(&reply);
                 if (answer)
                     answer(result, kind ? *kind : Kind());
             });
    }

    void Send(Request request, Done done)
    {
        Send(std::move(request), std::monostate(),
             [done = std::move(done)](const Result& result, const Reply&) {
                 if (done)
                     done(result);
             });
    }

    void Probe(std::vector<Region> regions, const ProbeSettings& settings, Answer<RegionLatencies> answer)
    {
        std::erase_if(probes, [](const std::future<void>& probe) {
            return probe.wait_for(std::chrono::seconds(0)) == std::future_status::ready;
        });
        {
            const std::lock_guard lock(mutex);
            ++probing;
        }
        probes.push_back(std::async(
            std::launch::async, [this, regions = std::move(regions), settings, answer = std::move(answer)] {
                Sent sent;
                RegionLatencies found = PingRegions(regions, settings, endProbes.get_token());
                if (found.latencies.empty())
                    sent.result = {ServiceUnavailable, "No region could be reached", {}};
                sent.deliver = [answer, found = std::move(found)](const Result& result, const Reply&) {
                    answer(result, found);
                };
                const std::lock_guard lock(mutex);
                answered.push_back(std::move(sent));
                --probing;
                changed.notify_all();
            }));
    }

    void Poll()
    {
        {
            const std::lock_guard lock(mutex);
            for (Sent& sent : answered)
                arrived.push_back(std::move(sent));
            answered.clear();
        }
        std::deque<Sent> heldBack;
        std::deque<Sent> due;
        for (Sent& sent : arrived)
            (sent.fault.delay-- > 0 ? heldBack : due).push_back(std::move(sent));
        arrived = std::move(heldBack);

        while (!due.empty()) {
            const Sent sent = std::move(due.front());
            due.pop_front();
            const SignedIn* signedIn = std::get_if<SignedIn>(&sent.reply);
            if (signedIn && sent.result.Succeeded())
                ticket = signedIn->sessionTicket;
            try {
                sent.deliver(sent.result, sent.reply);
            } catch (...) {
                // The others stay for the next time.
                arrived.insert(arrived.begin(), std::make_move_iterator(due.begin()),
                               std::make_move_iterator(due.end()));
                throw;
            }
        }
    }

    void Wait()
    {
        std::unique_lock lock(mutex);
        changed.wait(lock, [this] { return waiting.empty() && !working && probing == 0; });
    }

    std::string ticket;
    std::deque<Fault> faults;

private:
    using Deliver = std::function<void(const Result&, const Reply&)>;

    struct Sent
    {
        Call call;
        Fault fault;
        Deliver deliver;
        Result result;
        Reply reply;
    };

    void Send(Request request, Reply expected, Deliver deliver)
    {
        Sent sent{{ticket, ++sequence, std::move(request)}, {}, std::move(deliver), {}, std::move(expected)};
        sent.fault = TakeFault(sent.call.GetOperation());
        {
            const std::lock_guard lock(mutex);
            waiting.push_back(std::move(sent));
        }
        changed.notify_all();
    }

    Fault TakeFault(Operation operation)
    {
        for (auto fault = faults.begin(); fault != faults.end(); ++fault) {
            if (fault->operation && *fault->operation != operation)
                continue;
            const Fault taken = *fault;
            if (--fault->calls <= 0)
                faults.erase(fault);
            return taken;
        }
        return {};
    }

    void Run()
    {
        std::unique_lock lock(mutex);
        while (true) {
            changed.wait(lock, [this] { return stopping || !waiting.empty(); });
            if (waiting.empty())
                return;
            Sent sent = std::move(waiting.front());
            waiting.pop_front();
            working = true;
            lock.unlock();
            WorkOff(sent);
            lock.lock();
            working = false;
            // On the way out, don't wait for a time-out again and again.
            if (stopping && sent.result.code == ServiceUnavailable)
                waiting.clear();
            answered.push_back(std::move(sent));
            changed.notify_all();
        }
    }

    void WorkOff(Sent& sent)
    {
        if (sent.fault.code != Success) {
            sent.result = {sent.fault.code, "Injected fault", {}};
            return;
        }
        sent.result = connection->Send(sent.call, sent.reply);
        if (sent.fault.answerLost)
            sent.result = {ServiceUnavailable, "The answer was lost", {}};
    }

    std::unique_ptr<Connection> connection;
    std::int64_t sequence = 0;
    std::deque<Sent> arrived;

    std::mutex mutex; // guards what follows
    std::condition_variable changed;
    std::deque<Sent> waiting;
    std::deque<Sent> answered;
    int probing = 0;
    bool working = false;
    bool stopping = false;

    std::thread thread;

    // Beside the calls, which would have to wait for seconds.
    std::stop_source endProbes;
    std::vector<std::future<void>> probes;
};

std::unique_ptr<Client> Client::Embedded(const std::filesystem::path& databaseFile)
{
    auto connection = std::make_unique<EmbeddedConnection>(databaseFile);
    return std::unique_ptr<Client>(new Client(std::make_unique<Worker>(std::move(connection))));
}

std::unique_ptr<Client> Client::Remote(const std::string& address)
{
    auto connection = std::make_unique<RemoteConnection>(address);
    return std::unique_ptr<Client>(new Client(std::make_unique<Worker>(std::move(connection))));
}

Client::Client(std::unique_ptr<Worker> worker) : worker(std::move(worker)) {}

Client::~Client() = default;

void Client::Poll()
{
    worker->Poll();
}

void Client::Wait()
{
    worker->Wait();
}

bool Client::IsSignedIn() const
{
    return !worker->ticket.empty();
}

void Client::SignOut()
{
    worker->ticket.clear();
}

void Client::Inject(const Fault& fault)
{
    worker->faults.push_back(fault);
}

void Client::ClearFaults()
{
    worker->faults.clear();
}

void Client::SignInWithAuthCode(SignInWithAuthCodeRequest request, Answer<SignedIn> answer)
{
    worker->Send(std::move(request), std::move(answer));
}

void Client::SignInWithDevice(SignInWithDeviceRequest request, Answer<SignedIn> answer)
{
    worker->Send(std::move(request), std::move(answer));
}

void Client::SignInWithEmail(SignInWithEmailRequest request, Answer<SignedIn> answer)
{
    worker->Send(std::move(request), std::move(answer));
}

void Client::RegisterUser(RegisterUserRequest request, Answer<SignedIn> answer)
{
    worker->Send(std::move(request), std::move(answer));
}

void Client::GetAccountInfo(Answer<AccountInfo> answer)
{
    worker->Send(GetAccountInfoRequest(), std::move(answer));
}

void Client::LinkAuthCode(LinkAuthCodeRequest request, Done done)
{
    worker->Send(std::move(request), std::move(done));
}

void Client::LinkDevice(LinkDeviceRequest request, Done done)
{
    worker->Send(std::move(request), std::move(done));
}

void Client::UnlinkDevice(UnlinkDeviceRequest request, Done done)
{
    worker->Send(std::move(request), std::move(done));
}

void Client::SetDisplayName(SetDisplayNameRequest request, Answer<DisplayName> answer)
{
    worker->Send(std::move(request), std::move(answer));
}

void Client::RunFunction(RunFunctionRequest request, Answer<FunctionResult> answer)
{
    worker->Send(std::move(request), std::move(answer));
}

void Client::GetPlayerData(GetPlayerDataRequest request, Answer<DataEntries> answer)
{
    worker->Send(std::move(request), std::move(answer));
}

void Client::UpdatePlayerData(UpdatePlayerDataRequest request, Done done)
{
    worker->Send(std::move(request), std::move(done));
}

void Client::GetReadOnlyData(GetReadOnlyDataRequest request, Answer<DataEntries> answer)
{
    worker->Send(std::move(request), std::move(answer));
}

void Client::GetTitleData(GetTitleDataRequest request, Answer<DataEntries> answer)
{
    worker->Send(std::move(request), std::move(answer));
}

void Client::GetObjects(GetObjectsRequest request, Answer<EntityObjects> answer)
{
    worker->Send(std::move(request), std::move(answer));
}

void Client::DeleteObjects(DeleteObjectsRequest request, Done done)
{
    worker->Send(std::move(request), std::move(done));
}

void Client::GetLeaderboard(GetLeaderboardRequest request, Answer<Leaderboard> answer)
{
    worker->Send(std::move(request), std::move(answer));
}

void Client::GetLeaderboardAroundPlayer(GetLeaderboardAroundPlayerRequest request, Answer<Leaderboard> answer)
{
    worker->Send(std::move(request), std::move(answer));
}

void Client::GetNetworkingToken(GetNetworkingTokenRequest request, Answer<NetworkingToken> answer)
{
    worker->Send(std::move(request), std::move(answer));
}

void Client::CheckNetworkingToken(CheckNetworkingTokenRequest request, Done done)
{
    worker->Send(std::move(request), std::move(done));
}

void Client::ProbeLatencies(ProbeSettings settings, Answer<RegionLatencies> answer)
{
    const auto probe = [this, settings, answer = std::move(answer)](const Result& result,
                                                                    const Regions& found) {
        if (result.Succeeded() && !found.regions.empty())
            worker->Probe(found.regions, settings, answer);
        else
            answer(result, {});
    };
    worker->Send(GetRegionsRequest(), Answer<Regions>(probe));
}

void Client::CreateMatchTicket(CreateMatchTicketRequest request, Answer<MatchTicket> answer)
{
    worker->Send(std::move(request), std::move(answer));
}

void Client::GetMatchTicket(GetMatchTicketRequest request, Answer<MatchTicketState> answer)
{
    worker->Send(std::move(request), std::move(answer));
}

void Client::CancelMatchTicket(CancelMatchTicketRequest request, Done done)
{
    worker->Send(std::move(request), std::move(done));
}

void Client::CancelAllMatchTickets(CancelAllMatchTicketsRequest request, Done done)
{
    worker->Send(std::move(request), std::move(done));
}

void Client::GetMatch(GetMatchRequest request, Answer<MatchServer> answer)
{
    worker->Send(std::move(request), std::move(answer));
}

void Client::AnnounceSession(AnnounceSessionRequest request, Done done)
{
    worker->Send(std::move(request), std::move(done));
}

void Client::WithdrawSession(WithdrawSessionRequest request, Done done)
{
    worker->Send(std::move(request), std::move(done));
}

void Client::FindSessions(FindSessionsRequest request, Answer<OpenSessions> answer)
{
    worker->Send(std::move(request), std::move(answer));
}

void Client::FindOrAnnounceSession(FindOrAnnounceSessionRequest request, Answer<OpenSessions> answer)
{
    worker->Send(std::move(request), std::move(answer));
}

void Client::UseServerKey(const std::string& key)
{
    worker->ticket = key;
}

void Client::MatchIsOpen(MatchIsOpenRequest request, Done done)
{
    worker->Send(std::move(request), std::move(done));
}

void Client::MatchEnded(MatchEndedRequest request, Done done)
{
    worker->Send(std::move(request), std::move(done));
}

void Client::AddRankPoints(AddRankPointsRequest request, Done done)
{
    worker->Send(std::move(request), std::move(done));
}

} // namespace Backend
