#pragma once

#include "engine/scene/Ref.h"

#include <functional>
#include <string>

namespace Tovak {

class CoroutinesHandler;
class ISaveable;

// Registers a plain service with the save service in the frame after its construction: by then the
// other scene objects, and the save service with them, are there. A member of the service.
class SaveRegistration
{
public:
    SaveRegistration(const std::string& hostName, ISaveable& record, std::function<void()> afterwards = {});
    ~SaveRegistration();
    SaveRegistration(const SaveRegistration&) = delete;

private:
    Engine::Ref<CoroutinesHandler> routinesHandler; // none once it is done
};

} // namespace Tovak
