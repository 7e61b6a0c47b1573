#pragma once

#include "engine/scene/Ref.h"
#include "engine/scene/World.h"

#include <map>

namespace Engine {

// A variable of which each world has its own. A world that was given none reads what was set while
// there was no world.
template <class T> class PerWorld
{
public:
    PerWorld() = default;
    PerWorld(const PerWorld&) {} // a variable of its own, unset
    PerWorld& operator=(const PerWorld&) { return *this; }

    T& Get()
    {
        if (World::Exists()) {
            auto& values = World::Get().System<Values>().byVariable;
            if (const auto found = values.find(number_); found != values.end())
                return found->second;
        }
        return outside_;
    }
    void Set(T value)
    {
        if (World::Exists())
            World::Get().System<Values>().byVariable.insert_or_assign(number_, std::move(value));
        else
            outside_ = std::move(value);
    }

private:
    struct Values : System
    {
        std::map<int, T> byVariable;
    };
    static inline int last_ = 0;

    const int number_ = ++last_;
    T outside_{};
};

// For a class of which each world has one object: that object.
template <class T> PerWorld<Ref<T>> instanceOf;

} // namespace Engine
