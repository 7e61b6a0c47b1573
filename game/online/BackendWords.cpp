#include "backend/Client.h"
#include "backend/Operator.h"
#include "engine/driver/Driver.h"
#include "engine/files/Files.h"
#include "game/online/BackendConnection.h"

#include <stdexcept>

// What the backend adds to the written commands.
namespace Tovak {

namespace {

const Engine::DriverWord fault("backend-refuses OPERATION CODE [CALLS]",
                               "lets the backend's next calls of a kind fail",
                               [](const Engine::Driver::Arguments& arguments) {
                                   Backend::Fault fault;
                                   fault.operation = Backend::ReadOperation(arguments.at(0));
                                   if (!fault.operation)
                                       throw std::runtime_error("no such operation: " + arguments[0]);
                                   fault.code = std::stoi(arguments.at(1));
                                   if (arguments.size() > 2)
                                       fault.calls = std::stoi(arguments[2]);
                                   BackendConnection::Client().Inject(fault);
                                   return std::string("ok");
                               });

const Engine::DriverWord answers("backend-answers", "ends what was to go wrong", [](const auto&) {
    BackendConnection::Client().ClearFaults();
    return std::string("ok");
});

const Engine::DriverWord titleData("title-data KEY VALUE",
                                   "writes what the backend tells every player, as ANDROID_VERSION",
                                   [](const Engine::Driver::Arguments& arguments) {
                                       BackendConnection::Client(); // makes the file
                                       Backend::Operator(Engine::Files::DataFolder() + "/backend.db")
                                           .SetTitleData(arguments.at(0), arguments.at(1));
                                       return std::string("ok");
                                   });

} // namespace

} // namespace Tovak
