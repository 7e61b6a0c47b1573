#pragma once

#include "engine/scene/World.h"
#include "game/core/ITracker.h"

#include <algorithm>

namespace Tovak {

template <class T> class Tracker : public ITracker<T>
{
public:
    void Register(T* trackable) override { trackables_.push_back(trackable); }
    void Unregister(T* trackable) override
    {
        const auto found = std::find(trackables_.begin(), trackables_.end(), trackable);
        if (found != trackables_.end())
            trackables_.erase(found);
    }
    const std::vector<T*>& GetAll() const override { return trackables_; }
    T* GetRandom() const override
    {
        if (trackables_.empty())
            return nullptr;
        const int count = static_cast<int>(trackables_.size());
        return trackables_[static_cast<size_t>(Engine::World::Get().GetRandom().Int(0, count))];
    }
    T* GetFirst() const override { return trackables_.empty() ? nullptr : trackables_.front(); }

private:
    std::vector<T*> trackables_;
};

} // namespace Tovak
