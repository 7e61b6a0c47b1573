#include "game/multiplayer/host/MatchHost.h"

#include "backend/Client.h"
#include "engine/files/Files.h"
#include "engine/log/Log.h"
#include "engine/scene/Pace.h"
#include "engine/scene/World.h"
#include "game/multiplayer/host/HostedMatch.h"
#include "game/online/BackendConnection.h"
#include "game/platform/Services.h"

#include <algorithm>
#include <csignal>
#include <cstdio>
#include <filesystem>
#include <netinet/in.h>
#include <sys/prctl.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace Tovak {

using namespace Engine;

namespace {

using Clock = std::chrono::steady_clock;
constexpr std::chrono::seconds OfferPause{1};
constexpr unsigned HangingSeconds = 30; // a match that goes on so long after its latest end is killed

// Kept back until the host waits for them.
class HeldSignals
{
public:
    HeldSignals()
    {
        sigemptyset(&held_);
        for (const int signal : {SIGINT, SIGTERM, SIGCHLD})
            sigaddset(&held_, signal);
        sigprocmask(SIG_BLOCK, &held_, &before_);
    }
    void Release() const { sigprocmask(SIG_SETMASK, &before_, nullptr); }
    // The next one, or none until then.
    int Wait(Clock::time_point end) const
    {
        constexpr long Second = 1'000'000'000;
        const long left = std::max(0L, std::chrono::nanoseconds(end - Clock::now()).count());
        const timespec pause{left / Second, left % Second};
        return sigtimedwait(&held_, nullptr, &pause);
    }

private:
    sigset_t held_, before_;
};

bool IsFree(int port)
{
    const int probe = socket(AF_INET, SOCK_DGRAM | SOCK_CLOEXEC, 0);
    sockaddr_in address = {};
    address.sin_family = AF_INET;
    address.sin_port = htons(static_cast<uint16_t>(port));
    const bool isFree = bind(probe, reinterpret_cast<const sockaddr*>(&address), sizeof address) == 0;
    close(probe);
    return isFree;
}

volatile std::sig_atomic_t endIsWanted = 0;

} // namespace

MatchHost::MatchHost(Settings settings)
    : settings_(std::move(settings)), backend_(settings_.backend, settings_.serverKey),
      reports_(settings_.folder + "/rank-points")
{
    for (int port = settings_.firstPort + 1; port <= settings_.lastPort; ++port)
        ports_.push_back(port);
}

int MatchHost::Run()
{
    const HeldSignals signals;
    bool isClosing = false;
    AnswerPings();
    // Not sooner when a match ends: one that can't begin comes back at once.
    for (auto next = Clock::now(); !isClosing || !matches_.empty();) {
        if (Clock::now() >= next) {
            next = Clock::now() + OfferPause;
            if (const auto own = isClosing ? std::nullopt : Offer()) {
                std::signal(SIGINT, [](int) { endIsWanted = 1; });
                std::signal(SIGTERM, SIG_IGN); // sent to the whole group: the match comes to its end
                signals.Release();
                return Play(*own);
            }
            SendReports();
        }
        const int signal = signals.Wait(next);
        isClosing |= signal == SIGINT || signal == SIGTERM;
        if (signal == SIGINT)
            EndMatches();
        Bury();
    }
    kill(pings_, SIGKILL);
    reports_.Send(backend_);
    return 0;
}

// In a process of its own, as the time until the answer is what counts.
void MatchHost::AnswerPings()
{
    pings_ = fork();
    if (pings_ != 0)
        return;
    prctl(PR_SET_PDEATHSIG, SIGKILL);
    if (!IsFree(settings_.firstPort))
        Log::Error("Port " + std::to_string(settings_.firstPort) + " is taken: no pings are answered yet");
    while (!Backend::AnswerPings(settings_.firstPort))
        std::this_thread::sleep_for(std::chrono::seconds(1));
}

std::optional<Backend::MatchToStart> MatchHost::Offer()
{
    Backend::MatchesToStart ordered;
    const Backend::Result result = backend_.OfferPlaces(
        {settings_.address, FreePorts(), settings_.region, settings_.firstPort}, ordered);
    isBackendHere_ = result.code != Backend::ServiceUnavailable;
    if (std::exchange(heard_, result.code) != result.code)
        Log::Warning("The backend answers with " + Backend::NameOf(result.code) +
                     (result.message.empty() ? "" : ": " + result.message));
    for (const Backend::MatchToStart& match : ordered.matches) {
        const pid_t process = fork();
        if (process == 0)
            return match;
        if (process < 0) {
            Log::Error("No process can be had for another match");
            TellEnd(match);
            continue;
        }
        Log::Info("Match " + match.matchId + ", " + match.mode + ", on port " + std::to_string(match.port));
        matches_.emplace(process, match);
        ports_.erase(std::ranges::find(ports_, match.port));
    }
    return std::nullopt;
}

// Matches of a host that died may still be played on some.
std::vector<int> MatchHost::FreePorts() const
{
    std::vector<int> free;
    std::ranges::copy_if(ports_, std::back_inserter(free), IsFree);
    return free;
}

void MatchHost::Bury()
{
    int status = 0;
    for (pid_t process; (process = waitpid(-1, &status, WNOHANG)) > 0;) {
        if (process == pings_)
            AnswerPings();
        const auto match = matches_.find(process);
        if (match == matches_.end())
            continue;
        const int port = match->second.port;
        if (status != 0)
            Log::Error("The match on port " + std::to_string(port) + " ended with " +
                       (WIFSIGNALED(status) ? strsignal(WTERMSIG(status)) : "an error") + "; see its log");
        TellEnd(match->second);
        ports_.push_back(port);
        matches_.erase(match);
    }
}

// Without waiting again and again for a backend that is gone: it notices by itself.
void MatchHost::TellEnd(const Backend::MatchToStart& match)
{
    if (!isBackendHere_)
        return;
    const Backend::Result result = backend_.MatchEnded({match.matchId, settings_.address, match.port});
    isBackendHere_ = result.code != Backend::ServiceUnavailable;
}

void MatchHost::SendReports()
{
    if (isBackendHere_)
        isBackendHere_ = reports_.Send(backend_);
}

void MatchHost::EndMatches() const
{
    for (const auto& [process, match] : matches_)
        kill(process, SIGINT);
}

int MatchHost::Play(const Backend::MatchToStart& match) const
{
    const std::filesystem::path folder = std::filesystem::path(settings_.folder) / std::to_string(match.port);
    std::filesystem::remove_all(folder);
    std::filesystem::create_directories(folder);
    if (!std::freopen((folder / "log").c_str(), "w", stderr))
        return 1;
    std::setvbuf(stderr, nullptr, _IOLBF, BUFSIZ); // opened anew it's fully buffered: a crash would empty it
    alarm(static_cast<unsigned>(settings_.longestMatchSeconds) + HangingSeconds);

    Engine::Files::SetDataFolder(folder);
    Engine::World world;
    world.GetRandom().Seed(settings_.seed + static_cast<uint64_t>(getpid()));
    Platform::Services::Install(Platform::DesktopServices(folder, true));
    BackendConnection::OpenServer(settings_.backend);
    BackendConnection::Client().UseServerKey(settings_.serverKey);
    HostedMatch::Begin({match, settings_.address, settings_.longestMatchSeconds, reports_.Folder()});
    Engine::Pace pace(match.port);
    while (!world.IsQuitting()) {
        pace.Play(world);
        if (endIsWanted)
            world.Quit();
    }
    return 0;
}

} // namespace Tovak
