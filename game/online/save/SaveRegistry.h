#pragma once

#include "game/online/SaveCategory.h"

#include <utility>
#include <vector>

namespace Tovak {

class ISaveable;

// The records that a save service looks after, in the order in which they registered. It only refers
// to them: they stay until the run ends or unregister.
class SaveRegistry
{
public:
    using Records = std::vector<ISaveable*>;

    // Refuses a second record of the same category and key and returns the one that stands there.
    ISaveable* Add(ISaveable& record);
    void Remove(const ISaveable& record);

    // Categories in the order of their first record.
    const std::vector<std::pair<SaveCategory, Records>>& Categories() const { return categories_; }
    Records All() const;

private:
    std::vector<std::pair<SaveCategory, Records>> categories_;
};

} // namespace Tovak
