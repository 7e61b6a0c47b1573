#pragma once

#include "backend/LatencyProbe.h"
#include "backend/MatchRequests.h"
#include "backend/Result.h"

#include <filesystem>
#include <functional>
#include <memory>

namespace Backend {

enum class Operation : std::size_t; // see Call.h

template <class Reply> using Answer = std::function<void(const Result&, const Reply&)>;

// Who hears how a request ended, and the reply if there is one.
template <class Asked> struct ListenerOf
{
    using Type = std::function<void(const Result&)>;
};
template <HasReply Asked> struct ListenerOf<Asked>
{
    using Type = Answer<typename Asked::Reply>;
};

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

    // Any of the requests.
    template <class Asked> void Send(Asked request, typename ListenerOf<Asked>::Type listener = {});

    // Asks for the regions of match servers, pings them and answers with those that were reached; with
    // ServiceUnavailable when there are some and none was.
    void ProbeLatencies(ProbeSettings settings, Answer<RegionLatencies> answer);

    // For match servers, who sign in with a key instead of an account.
    void UseServerKey(const std::string& key);

private:
    class Worker;
    explicit Client(std::unique_ptr<Worker> worker);
    std::unique_ptr<Worker> worker;
};

} // namespace Backend
