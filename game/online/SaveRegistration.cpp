#include "game/online/SaveRegistration.h"

#include "game/core/CoroutinesHandler.h"
#include "game/core/ServiceProvider.h"
#include "game/online/ISaveService.h"

namespace Tovak {

namespace {

Engine::Routine RegisterNextFrame(Engine::Ref<CoroutinesHandler> host, ISaveable* record,
                                  std::function<void()> afterwards)
{
    co_await Engine::NextFrame();
    Service<ISaveService>().Register(*record);
    if (afterwards)
        afterwards();
    host->Dispose();
}

} // namespace

SaveRegistration::SaveRegistration(const std::string& hostName, ISaveable& record,
                                   std::function<void()> afterwards)
    : routinesHandler(CoroutinesHandler::Create(hostName))
{
    routinesHandler->StartRoutine(RegisterNextFrame(routinesHandler, &record, std::move(afterwards)));
}

SaveRegistration::~SaveRegistration()
{
    if (routinesHandler)
        routinesHandler->Dispose();
}

} // namespace Tovak
