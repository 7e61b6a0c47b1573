/*
 * Cuts a bundle into entries that each start with the same header, and joins them again by that
 * header.
 */
#include "game/online/save/SaveEntries.h"

namespace Tovak {

std::optional<std::map<std::string, std::string>> SaveEntries::Cut() const
{
    // 3000 - 4 leaves 2996 characters an entry, 11984 in all four. A bundle of 5000 becomes pieces
    // of 2996 and 2004, and two blank entries.
    constexpr size_t PieceSize = MAX_SAVE_SIZE - HEADER_SAVE_SIZE;
    if (bundle.size() > SAVE_KEYS.size() * PieceSize)
        return std::nullopt;
    std::map<std::string, std::string> entries;
    for (size_t i = 0; i < SAVE_KEYS.size(); ++i) {
        const size_t start = i * PieceSize;
        entries.emplace(SAVE_KEYS[i], start < bundle.size() ? header + bundle.substr(start, PieceSize) : "");
    }
    return entries;
}

std::optional<SaveEntries> SaveEntries::Join(const std::map<std::string, std::string>& playerData)
{
    SaveEntries joined;
    // Order matters: joining stops at the first entry that is missing, blank or under another
    // header, so pieces of different saves never mix.
    for (const std::string_view key : SAVE_KEYS) {
        const auto entry = playerData.find(std::string(key));
        if (entry == playerData.end() || entry->second.size() <= HEADER_SAVE_SIZE)
            break;
        if (joined.header.empty())
            joined.header = entry->second.substr(0, HEADER_SAVE_SIZE);
        else if (!entry->second.starts_with(joined.header))
            break;
        joined.bundle.append(entry->second, HEADER_SAVE_SIZE);
    }
    if (joined.header.empty())
        return std::nullopt;
    return joined;
}

} // namespace Tovak
