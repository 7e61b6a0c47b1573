#pragma once

namespace Tovak {

// Groups of saved records; a local store writes a group when one of its records changed.
enum class SaveCategory
{
    INVENTORY,
    GENERAL,
    DAILY,
    MISC
};

} // namespace Tovak
