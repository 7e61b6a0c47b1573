/*
 * Lends out objects of one type from a stack behind a mutex, and makes a new one when the stack is
 * empty. Each type has its own shared pool, to which Pool<> forwards. The borrower owns the object
 * until giving it back; one never returned is deleted with its unique_ptr.
 */
#pragma once

#include <memory>
#include <mutex>
#include <vector>

namespace Tovak::Multiplayer {

// Plain objects that any thread may borrow; the latest returned comes first.
template <class T = void> class Pool
{
public:
    static Pool& Shared()
    {
        static Pool shared;
        return shared;
    }

    Pool() { _pool.reserve(POOL_CAPACITY); }

    std::unique_ptr<T> Get()
    {
        {
            const std::lock_guard lock(mutex);
            if (!_pool.empty()) {
                // Nothing here resets the object, so it comes out as it was returned.
                std::unique_ptr<T> item = std::move(_pool.back());
                _pool.pop_back();
                return item;
            }
        }
        // Built after the lock is released, so a slow constructor holds up no other thread.
        return std::make_unique<T>();
    }

    void Return(std::unique_ptr<T> item)
    {
        if (!item)
            return;
        const std::lock_guard lock(mutex);
        _pool.push_back(std::move(item));
    }

private:
    static constexpr size_t POOL_CAPACITY = 4;
    std::mutex mutex;
    std::vector<std::unique_ptr<T>> _pool;
};

// The shared pools, shorter: Pool<>::Get<Packet>(), Pool<>::Return(std::move(packet)).
template <> class Pool<void>
{
public:
    template <class T> static std::unique_ptr<T> Get() { return Pool<T>::Shared().Get(); }
    template <class T> static void Return(std::unique_ptr<T> item)
    {
        Pool<T>::Shared().Return(std::move(item));
    }
};

} // namespace Tovak::Multiplayer
