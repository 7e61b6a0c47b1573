/*
 * Cuts the compiler's spelled list of enumeration values into names, counting up from -1 and
 * leaving out casts such as "(Filter)7".
 */
#include "engine/content/EnumNames.h"

namespace Engine::Detail {

std::vector<EnumName> ReadNames(std::string_view spelled)
{
    spelled.remove_prefix(spelled.rfind('{') + 1);
    spelled = spelled.substr(0, spelled.find('}'));
    std::vector<EnumName> names;
    for (int64_t value = -1; !spelled.empty(); ++value) {
        const size_t end = std::min(spelled.find(','), spelled.size());
        if (const std::string_view text = spelled.substr(0, end); text.front() != '(')
            names.push_back({value, text.substr(text.rfind(':') + 1)});
        // The 2 skips the comma and the space; after the last entry, the size caps it.
        spelled.remove_prefix(std::min(end + 2, spelled.size()));
    }
    return names;
}

} // namespace Engine::Detail
