#include "engine/text/PlainText.h"

namespace Engine {

std::string PlainText(std::string_view typed)
{
    std::string plain;
    for (const char letter : typed) {
        plain += letter;
        if (letter == '<')
            plain += '>';
    }
    return plain;
}

} // namespace Engine
