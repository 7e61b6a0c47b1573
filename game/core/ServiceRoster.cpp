/*
 * Registers the entries of one type, then drops them, so that RegisterInOrder's last pass skips
 * them.
 */
#include "game/core/ServiceRoster.h"

namespace Tovak {

void ServiceRoster::Register(std::type_index type)
{
    for (const Entry& entry : entries_)
        if (entry.type == type)
            entry.Register();
    std::erase_if(entries_, [type](const Entry& entry) { return entry.type == type; });
}

} // namespace Tovak
