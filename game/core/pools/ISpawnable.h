#pragma once

#include <functional>

namespace Engine {
class SceneObject;
}

namespace Tovak {

// A scene object that a pool hands out and takes back.
class ISpawnable
{
public:
    virtual ~ISpawnable() = default;
    virtual Engine::SceneObject& Transform() = 0;
    // Once, by the pool that made it: `Release` gives it back. Without a pool it destroys itself.
    virtual void Init(std::function<void(ISpawnable&)> Release) = 0;
    virtual void Clear() = 0;       // for good
    virtual void OnRelease() = 0;   // usually: hide and reset
    virtual void OnRequested() = 0; // usually: show
};

} // namespace Tovak
