/*
 * Groups records by category in vectors, not in a map, so that both categories and records keep
 * the order of their registration.
 */
#include "game/online/save/SaveRegistry.h"

#include "game/online/ISaveable.h"

namespace Tovak {

ISaveable* SaveRegistry::Add(ISaveable& record)
{
    auto category = std::find_if(categories_.begin(), categories_.end(), [&record](const auto& entry) {
        return entry.first == record.SaveCategory();
    });
    if (category == categories_.end())
        category = categories_.insert(category, {record.SaveCategory(), {}});
    // Only this category is searched; the same key may stand in another one.
    for (ISaveable* registered : category->second)
        if (registered->Key() == record.Key())
            return registered;
    category->second.push_back(&record);
    return nullptr;
}

void SaveRegistry::Remove(const ISaveable& record)
{
    // Matches by category and key, not by address. An emptied category stays in the list and so
    // keeps its place.
    for (auto& [category, records] : categories_)
        if (category == record.SaveCategory())
            std::erase_if(records,
                          [&record](const ISaveable* entry) { return entry->Key() == record.Key(); });
}

SaveRegistry::Records SaveRegistry::All() const
{
    Records all;
    for (const auto& [category, records] : categories_)
        all.insert(all.end(), records.begin(), records.end());
    return all;
}

} // namespace Tovak
