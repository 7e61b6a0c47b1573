#pragma once

#include <array>
#include <map>
#include <optional>
#include <string>
#include <string_view>

namespace Tovak {

// An encoded save bundle as the backend keeps it: cut over a few entries of the player's data, which
// the same four digits in front hold together.
struct SaveEntries
{
    static constexpr std::array<std::string_view, 4> SAVE_KEYS{"save_1", "save_2", "save_3", "save_4"};
    static constexpr size_t MAX_SAVE_SIZE = 3000; // characters of one entry, its header included
    static constexpr size_t HEADER_SAVE_SIZE = 4;

    std::string header;
    std::string bundle;

    // None when the bundle is too long. Entries that it does not need are blank, so that nothing of an
    // earlier, longer one is left.
    std::optional<std::map<std::string, std::string>> Cut() const;
    // None when no save is stored.
    static std::optional<SaveEntries> Join(const std::map<std::string, std::string>& playerData);
};

} // namespace Tovak
