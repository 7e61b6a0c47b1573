#include "engine/net/Caller.h"

#include "engine/log/Log.h"

namespace Engine {

void WarnOfCaller(const std::string& call)
{
    Log::Warning("A remote call was refused: " + call + " isn't this peer's to make");
}

} // namespace Engine
