#pragma once

#include <algorithm>
#include <functional>
#include <vector>

namespace Tovak {

// The same for anything else, by a handle that reads as false once its object is gone:
// SimplePool<Ref<SceneObject>>, SimplePool<std::shared_ptr<Row>>.
template <class T> class SimplePool
{
public:
    using Handler = std::function<void(const T&)>;

    SimplePool(std::function<T()> CreateNewInstance, Handler OnReleaseHandler, Handler OnClearInstance = {})
        : CreateNewInstance(std::move(CreateNewInstance)), OnReleaseHandler(std::move(OnReleaseHandler)),
          OnClearInstance(std::move(OnClearInstance))
    {
    }

    T RequestObj()
    {
        std::erase_if(pool, [](const T& object) { return !object; });
        if (pool.empty())
            pool.push_back(CreateNewInstance());
        const T object = pool.front();
        pool.erase(pool.begin());
        activePool.push_back(object);
        return object;
    }

    // Nothing for an object that nobody holds.
    void ReleaseObj(const T& released)
    {
        const T object = released; // it may stand in the list that changes
        const auto found = std::find(activePool.begin(), activePool.end(), object);
        if (found == activePool.end())
            return;
        activePool.erase(found);
        OnReleaseHandler(object);
        pool.push_back(object);
    }

    // Resting ones first.
    void Clear()
    {
        std::vector<T> all = std::exchange(pool, {});
        all.insert(all.end(), activePool.begin(), activePool.end());
        activePool.clear();
        for (const T& object : all)
            if (object && OnClearInstance)
                OnClearInstance(object);
    }

    const std::vector<T>& Active() const { return activePool; }

private:
    std::vector<T> pool, activePool;
    std::function<T()> CreateNewInstance;
    Handler OnReleaseHandler, OnClearInstance;
};

} // namespace Tovak
