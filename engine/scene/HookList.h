#pragma once

#include <cstdint>
#include <vector>

namespace Engine {

class Component;

// The components that override one hook, in the order they were made. They may come and go
// while the list is being run: one that goes is not called any more, one that comes waits for
// the next run.
class HookList
{
public:
    void Add(Component& component, uint64_t order);
    void Remove(Component& component, uint64_t order);

    template <class Call> void Run(Call call)
    {
        Settle();
        ++running_;
        for (size_t i = 0; i < entries_.size(); ++i)
            if (entries_[i].component)
                RunFrom(i, call);
        --running_;
    }

private:
    struct Entry
    {
        uint64_t order;
        Component* component;
    };
    void Settle();
    void ReportFailure(Component* component) noexcept;

    // The try block stands around the loop, not in it; after a failure the loop goes on behind it.
    template <class Call> void RunFrom(size_t& i, Call& call)
    {
        Component* current = nullptr;
        try {
            for (; i < entries_.size(); ++i)
                if ((current = entries_[i].component))
                    call(*current);
        } catch (...) {
            ReportFailure(current);
        }
    }

    std::vector<Entry> entries_, added_;
    size_t gaps_ = 0;
    int running_ = 0;
};

} // namespace Engine
