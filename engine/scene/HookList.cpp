#include "engine/scene/HookList.h"

#include "engine/log/Log.h"
#include "engine/scene/Component.h"

#include <algorithm>

namespace Engine {

void HookList::Add(Component& component, uint64_t order)
{
    added_.push_back({order, &component});
}

void HookList::Remove(Component& component, uint64_t order)
{
    const auto found =
        std::lower_bound(entries_.begin(), entries_.end(), order,
                         [](const Entry& entry, uint64_t value) { return entry.order < value; });
    for (auto entry = found; entry != entries_.end() && entry->order == order; ++entry)
        if (entry->component == &component) {
            entry->component = nullptr;
            ++gaps_;
            return;
        }
    std::erase_if(added_, [&component](const Entry& entry) { return entry.component == &component; });
}

void HookList::Settle()
{
    if (running_)
        return;
    if (gaps_) {
        std::erase_if(entries_, [](const Entry& entry) { return !entry.component; });
        gaps_ = 0;
    }
    if (added_.empty())
        return;
    const auto byOrder = [](const Entry& a, const Entry& b) { return a.order < b.order; };
    std::stable_sort(added_.begin(), added_.end(), byOrder);
    const auto middle = static_cast<std::ptrdiff_t>(entries_.size());
    entries_.insert(entries_.end(), added_.begin(), added_.end());
    std::inplace_merge(entries_.begin(), entries_.begin() + middle, entries_.end(), byOrder);
    added_.clear();
}

void HookList::ReportFailure(Component* component) noexcept
{
    Log::Failure(component->Object().Path() + ", " + component->Type().name, std::current_exception());
}

} // namespace Engine
