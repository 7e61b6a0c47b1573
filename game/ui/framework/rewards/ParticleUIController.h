#pragma once

#include "engine/scene/Component.h"
#include "game/core/pools/ISpawnable.h"
#include "game/core/wallet/PaymentType.h"

namespace Engine {
class UiParticles;
}

namespace Tovak {

// One burst of coins or gems, flying to the counter on the screen.
class ParticleUIController : public Engine::Component, public ISpawnable
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnCreated() override;
    void OnUpdate() override;

    Engine::SceneObject& Transform() override { return Object(); }
    void Init(std::function<void(ISpawnable&)> Release) override { this->Release = std::move(Release); }
    void Clear() override { Object().Destroy(); }
    void OnRelease() override;
    void OnRequested() override;

    void Setup(Engine::SceneObject* defaultTarget) { this->defaultTarget = defaultTarget; }
    void Play(Engine::SceneObject& linkedGameObject);

    PaymentType CurrencyType = PaymentType::DOLLARS;

private:
    void OnArrived();

    Engine::Ref<Engine::UiParticles> particles;
    Engine::Ref<Engine::SceneObject> defaultTarget; // when no counter is shown
    Engine::Ref<Engine::SceneObject> linkedGameObject, target;
    std::function<void(ISpawnable&)> Release;
};

} // namespace Tovak
