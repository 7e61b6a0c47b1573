#pragma once

#include "engine/scene/Ref.h"
#include "engine/scene/SceneObject.h"
#include "game/core/pools/ISpawnable.h"

#include <algorithm>
#include <functional>
#include <optional>
#include <vector>

namespace Tovak {

// Scene objects that are used again instead of destroyed: the one that rested longest comes first.
// Those that went with their scene are made anew.
template <class T> class Pool : public Engine::Trackable
{
public:
    using Handler = std::function<void(T&)>;

    Pool(std::function<T&()> CreateNewInstance, Handler OnReleaseHandler, Handler OnClearInstance = {})
        : CreateNewInstance(std::move(CreateNewInstance)), OnReleaseHandler(std::move(OnReleaseHandler)),
          OnClearInstance(std::move(OnClearInstance))
    {
    }
    Pool(const Pool&) = delete;

    T& RequestObj(std::optional<Engine::Vec3> position = {}, std::optional<Engine::Quat> rotation = {})
    {
        ForgetLost();
        if (pool.empty())
            pool.push_back(Create());
        T& object = *pool.front();
        pool.erase(pool.begin());
        if (position)
            object.Transform().SetPosition(*position);
        if (rotation)
            object.Transform().SetRotation(*rotation);
        activePool.push_back(object);
        object.OnRequested();
        return object;
    }

    // Nothing for an object that nobody holds, or that its release brings back here: it must not be
    // handed to two owners.
    void ReleaseObj(T& object)
    {
        const Engine::Ref<T> released(object);
        const auto found = std::find(activePool.begin(), activePool.end(), released);
        if (found == activePool.end())
            return;
        activePool.erase(found);
        OnReleaseHandler(object);
        object.OnRelease();
        pool.push_back(released);
    }

    void ReleaseActive()
    {
        for (const Engine::Ref<T>& object : std::vector(activePool))
            if (object)
                ReleaseObj(*object);
        ForgetLost();
    }

    // Destroys all of them, the resting ones first.
    void Clear()
    {
        std::vector<Engine::Ref<T>> all = std::exchange(pool, {});
        all.insert(all.end(), activePool.begin(), activePool.end());
        activePool.clear();
        for (const Engine::Ref<T>& object : all) {
            if (!object)
                continue;
            T& cleared = *object; // its memory stands until the frame ends
            cleared.Clear();
            if (OnClearInstance)
                OnClearInstance(cleared);
        }
    }

    size_t CountFree() const { return pool.size(); }
    size_t CountActive() const { return activePool.size(); }

private:
    void ForgetLost()
    {
        for (auto* list : {&pool, &activePool})
            std::erase_if(*list, [](const Engine::Ref<T>& object) { return !object; });
    }

    Engine::Ref<T> Create()
    {
        T& made = CreateNewInstance();
        made.Init([home = Engine::Ref<Pool>(this)](ISpawnable& object) {
            if (home)
                home->ReleaseObj(static_cast<T&>(object));
            else
                object.Clear(); // the pool went before its objects
        });
        return made;
    }

    std::vector<Engine::Ref<T>> pool, activePool;
    std::function<T&()> CreateNewInstance;
    Handler OnReleaseHandler, OnClearInstance;
};

} // namespace Tovak
