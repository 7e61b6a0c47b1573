#pragma once

#include <mutex>
#include <optional>
#include <vector>

namespace Tovak {

// Lists that go round among the queries of all ticks, so that none of them allocates. For any thread.
template <class T> class ListPool
{
public:
    // Empty, with room for at least as many.
    static std::vector<T> Get(size_t capacity) { return Shared().Take(capacity); }
    static void Return(std::optional<std::vector<T>> list)
    {
        if (list)
            Shared().Keep(std::move(*list));
    }

private:
    ListPool() { pool.reserve(4); }
    static ListPool& Shared()
    {
        static ListPool shared;
        return shared;
    }

    std::vector<T> Take(size_t capacity)
    {
        const std::lock_guard lock(guard);
        std::vector<T> taken;
        if (pool.empty()) {
            taken.reserve(capacity ? capacity : 16);
            return taken;
        }
        size_t index = 0;
        while (index + 1 < pool.size() && pool[index].capacity() < capacity)
            ++index;
        std::swap(pool[index], pool.back());
        taken = std::move(pool.back());
        pool.pop_back();
        taken.reserve(capacity); // none may have been large enough
        return taken;
    }
    void Keep(std::vector<T> list)
    {
        list.clear();
        const std::lock_guard lock(guard);
        pool.push_back(std::move(list));
    }

    std::mutex guard;
    std::vector<std::vector<T>> pool;
};

} // namespace Tovak
