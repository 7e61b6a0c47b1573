#include "game/online/account/OnlineErrorCode.h"

#include "engine/content/EnumNames.h"

namespace Tovak {

std::string NameOfCode(int code)
{
    for (const Engine::EnumName& entry : Engine::NamesOf<OnlineErrorCode>())
        if (entry.value == code)
            return std::string(entry.name);
    return Backend::NameOf(code);
}

} // namespace Tovak
