/*
 * Keeps objects and their life handles in two parallel vectors. Reading the list first drops the
 * dead, which is why const methods may change it.
 */
#pragma once

#include "engine/scene/World.h"
#include "game/core/ITracker.h"

#include <algorithm>

namespace Tovak {

template <class T> class Tracker : public ITracker<T>
{
public:
    void Unregister(T* trackable) override
    {
        // Takes out the first match only: an object registered twice stays listed once.
        const auto found = std::find(trackables_.begin(), trackables_.end(), trackable);
        if (found != trackables_.end())
            Erase(static_cast<size_t>(found - trackables_.begin()));
    }
    const std::vector<T*>& GetAll() const override
    {
        // Goes backwards, so that erasing a place does not shift those still to be checked.
        for (size_t i = lives_.size(); i-- > 0;)
            if (lives_[i].IsOver())
                Erase(i);
        return trackables_;
    }
    T* GetRandom() const override
    {
        const std::vector<T*>& all = GetAll();
        if (all.empty())
            return nullptr;
        const int count = static_cast<int>(all.size());
        // The result is used as an index, so it must stay below count.
        return all[static_cast<size_t>(Engine::World::Get().GetRandom().Int(0, count))];
    }
    T* GetFirst() const override { return GetAll().empty() ? nullptr : trackables_.front(); }

protected:
    void Add(T* trackable, KnownLife life) override
    {
        trackables_.push_back(trackable);
        lives_.push_back(std::move(life));
    }

private:
    // Both vectors must shrink together, or a life would be matched with another object.
    void Erase(size_t place) const
    {
        trackables_.erase(trackables_.begin() + static_cast<std::ptrdiff_t>(place));
        lives_.erase(lives_.begin() + static_cast<std::ptrdiff_t>(place));
    }

    // Who is gone is left out as soon as somebody looks.
    mutable std::vector<T*> trackables_;
    mutable std::vector<KnownLife> lives_; // theirs
};

} // namespace Tovak
