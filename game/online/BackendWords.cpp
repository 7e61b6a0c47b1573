/*
 * Adds driver commands that disturb the backend's answers or change its data. Each command is a
 * static object with its usage, a help text and a function, and reports bad arguments by throwing.
 * The fault commands fill a Backend::Fault and pass it through Inject to the client in use. The
 * others work through an Operator on the database file in the data folder, so they don't reach a
 * backend opened by address.
 */
#include "backend/Call.h"
#include "backend/Client.h"
#include "backend/Operator.h"
#include "engine/content/Json.h"
#include "engine/driver/Driver.h"
#include "engine/files/Files.h"
#include "game/core/time/Now.h"
#include "game/multiplayer/search/BanData.h"
#include "game/online/BackendConnection.h"
#include "game/online/account/IAuthService.h"

#include <cmath>
#include <stdexcept>

// What the backend adds to the written commands: how it fails, and what its operator would do.
namespace Tovak {

namespace {

using Arguments = Engine::Driver::Arguments;

// callsAt is the index of the optional CALLS argument, which differs by command: "backend-refuses
// any CODE 3" has it at 2, "backend-loses any 3" at 1.
std::string Inject(const Arguments& arguments, size_t callsAt, Backend::Fault fault)
{
    // For "any" the operation stays unset, so that the fault isn't tied to one. at() throws if the
    // argument is missing, which makes the plain indexing below valid.
    if (arguments.at(0) != "any") {
        fault.operation = Backend::ReadOperation(arguments[0]);
        if (!fault.operation)
            throw std::runtime_error("no such operation: " + arguments[0]);
    }
    // Without the argument, the fault keeps its own default number of calls.
    if (arguments.size() > callsAt)
        fault.calls = std::stoi(arguments[callsAt]);
    BackendConnection::Client().Inject(fault);
    return "ok";
}

const Engine::DriverWord refuses("backend-refuses OPERATION|any CODE [CALLS]",
                                 "the next calls fail with an error code", [](const Arguments& arguments) {
                                     const auto code = Backend::ReadErrorCode(arguments.at(1));
                                     // An unknown code is refused here, before anything is
                                     // injected.
                                     if (!code)
                                         throw std::runtime_error("no such error code: " + arguments[1]);
                                     Backend::Fault fault;
                                     fault.code = *code;
                                     return Inject(arguments, 2, fault);
                                 });

const Engine::DriverWord loses("backend-loses OPERATION|any [CALLS]",
                               "the next calls are done, but their answers are lost",
                               [](const Arguments& arguments) {
                                   Backend::Fault fault;
                                   fault.answerLost = true;
                                   return Inject(arguments, 1, fault);
                               });

const Engine::DriverWord delays("backend-delays OPERATION|any SECONDS [CALLS]", "the next answers come late",
                                [](const Arguments& arguments) {
                                    constexpr float FramesPerSecond = 60;
                                    Backend::Fault fault;
                                    // The delay is counted in frames: 1.5 seconds become 90.
                                    // Rounding matters because the cast alone cuts off, and 0.33
                                    // seconds, which is about 19.8 frames, would become 19 instead
                                    // of 20.
                                    fault.delay = static_cast<int>(
                                        std::round(std::stof(arguments.at(1)) * FramesPerSecond));
                                    return Inject(arguments, 2, fault);
                                });

const Engine::DriverWord answers("backend-answers", "ends what was to go wrong", [](const Arguments&) {
    BackendConnection::Client().ClearFaults();
    return std::string("ok");
});

// Of a backend inside the game.
Backend::Operator Operator()
{
    BackendConnection::Client(); // makes the file
    // Has to be the same path as in BackendConnection::Client, or the commands would change a file
    // that the game doesn't use.
    return Backend::Operator(Engine::Files::DataFolder() + "/backend.db");
}

const std::string& Player()
{
    return Service<IAuthService>().GetUserUID();
}

const Engine::DriverWord titleData("title-data KEY VALUE",
                                   "writes what the backend tells every player, as ANDROID_VERSION",
                                   [](const Arguments& arguments) {
                                       Operator().SetTitleData(arguments.at(0), arguments.at(1));
                                       return std::string("ok");
                                   });

const Engine::DriverWord rankPoints("rank-points LADDER NUMBER", "gives the player points of a ladder",
                                    [](const Arguments& arguments) {
                                        Operator().AddPoints(Player(), arguments.at(0),
                                                             std::stoi(arguments.at(1)));
                                        return std::string("ok");
                                    });

const Engine::DriverWord seasonEnds("season-ends LADDER", "resets a ladder as soon as somebody looks at it",
                                    [](const Arguments& arguments) {
                                        // Nothing is reset here. The next reset is set to the
                                        // present time, so it is already due when the ladder is
                                        // next looked at.
                                        Operator().SetNextReset(arguments.at(0), Backend::Time());
                                        return std::string("ok");
                                    });

const Engine::DriverWord
    ban("ban HOURS", "keeps the player out of online matches for so long", [](const Arguments& arguments) {
        // Hours may be fractions: 1.5 gives 5400 seconds from now.
        const BanData ban{Now() + FromSeconds(std::stod(arguments.at(0)) * 3600)};
        Operator().SetReadOnlyData(Player(), "ban_data", Engine::JsonRecord::Write(ban));
        return std::string("ok");
    });

} // namespace

} // namespace Tovak
