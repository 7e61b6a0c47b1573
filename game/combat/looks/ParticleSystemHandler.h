#pragma once

#include "engine/scene/Component.h"
#include "game/core/IResetable.h"
#include "game/core/pools/ISpawnable.h"

namespace Engine {
class Particles;
}

namespace Tovak {

// A particle effect that goes back to its pool when the last particle has faded. Play it in the frame in
// which it is handed out; without a pool it destroys itself.
class ParticleSystemHandler : public Engine::Component, public ISpawnable, public IResetable
{
public:
    void OnCreated() override;
    void OnUpdate() override;

    void Play();

    Engine::SceneObject& Transform() override { return Object(); }
    void Init(std::function<void(ISpawnable&)> Release) override { ReleaseToPool = std::move(Release); }
    void Clear() override { Object().Destroy(); }
    void OnRelease() override;
    void OnRequested() override { Object().SetActive(true); }
    void _Reset() override;

private:
    Engine::Ref<Engine::Particles> particles;
    bool isFinished = false;
    std::function<void(ISpawnable&)> ReleaseToPool;
};

} // namespace Tovak
