/*
 * Turns codes and backend results into text for the log, trying the game's own names before the
 * backend's.
 */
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

std::string Written(const Backend::Result& error)
{
    std::string text = NameOfCode(error.code) + " " + error.message;
    // A key with two values adds two lines, and a key without values adds none.
    for (const auto& [key, values] : error.details)
        for (const std::string& value : values)
            text += "\n" + key + " ~ " + value;
    return text;
}

} // namespace Tovak
