#pragma once

#include "engine/net/Networked.h"
#include "engine/net/Past.h"
#include "game/core/pools/ISpawnable.h"
#include "game/multiplayer/avatar/utils/NetworkVector3.h"

namespace Engine {
class Template;
}

namespace Tovak {

class NetworkPlayerController;
class PickableInfo;

// Something in a match's arena that the first avatar to touch it takes. The server decides who that is.
class NetworkBasePickableController : public Engine::NetworkBehaviour, public ISpawnable
{
public:
    Engine::Networked<bool> IsEnabled{this, "IsEnabled", &NetworkBasePickableController::OnEnabledChanged};
    Engine::Networked<NetworkVector3> position{this, "position",
                                               &NetworkBasePickableController::OnPositionChanged};
    Engine::Networked<Engine::TickTimer> timer{this, "timer"}; // until it disappears

    virtual void PickUp(NetworkPlayerController& avatar);
    std::string GetLocalizedFloatingText() const;

    Engine::SceneObject& Transform() override { return Object(); }
    void Init(std::function<void(ISpawnable&)> release) override { ReleaseToPool = std::move(release); }
    void Clear() override;
    void OnRelease() override { SetActive(false); }
    void OnRequested() override;

    void OnCreated() override;
    void OnSpawned() override;
    void OnTick() override;
    void Describe(Engine::Fields& fields) override;

private:
    void SetActive(bool active);
    void OnEnabledChanged();
    void OnPositionChanged();

    std::shared_ptr<PickableInfo> info; // what all players hear when it is taken
    std::shared_ptr<Engine::Template> representationPrefab;
    float duration = 15; // seconds
    float radious = 1;   // metres
    Engine::LayerMask playersLayerMask = Engine::MaskOf(Engine::Layer::Agent);

    Engine::Ref<Engine::SceneObject> representation; // what is seen of it
    std::function<void(ISpawnable&)> ReleaseToPool;
    std::vector<Engine::PastHit> buffer;
};

} // namespace Tovak
