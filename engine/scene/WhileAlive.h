#pragma once

#include "engine/scene/Trackable.h"

#include <utility>

namespace Engine {

// A callback that is dropped when its owner is gone by then.
template <class Callback> auto WhileAlive(const Trackable& owner, Callback callback)
{
    return [life = Life(owner), callback = std::move(callback)](auto&&... args) {
        if (!life.IsOver())
            callback(std::forward<decltype(args)>(args)...);
    };
}

// The same for one of the owner's own operations.
template <class Owner, class Class, class... Params>
auto WhileAlive(Owner& owner, void (Class::*operation)(Params...))
{
    return WhileAlive(owner, [&owner, operation](auto&&... args) {
        (owner.*operation)(std::forward<decltype(args)>(args)...);
    });
}

} // namespace Engine
