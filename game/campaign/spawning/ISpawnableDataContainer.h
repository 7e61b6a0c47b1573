#pragma once

namespace Engine {
class SceneObject;
}

namespace Tovak {

class ISpawnable;

// A kind of thing that can be spawned. It owns the pool of its instances.
class ISpawnableDataContainer
{
public:
    virtual ~ISpawnableDataContainer() = default;
    // Places one near the given point; none when it can't.
    virtual ISpawnable* Spawn(const Engine::SceneObject& tranform, float radius,
                              Engine::SceneObject* parentTransform) = 0;
    virtual void ClearActive() = 0; // back to the pool
    virtual void Clear() = 0;       // destroys all of them, resting ones too
    virtual void WarmUp() = 0;      // loads ahead of the first one
};

} // namespace Tovak
