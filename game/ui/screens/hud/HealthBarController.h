#pragma once

#include "engine/scene/Component.h"

#include <memory>

namespace Engine {
class Image;
class Label;
class ProgressBar;
class Sprite;
} // namespace Engine

namespace Tovak {

class IAttackable;

// A bar on the screen that shows the health of whoever it is linked to.
class HealthBarController : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnDestroyed() override { Unlink(); }

    void Link(IAttackable& attackable); // instead of the one before
    void Unlink();
    float Share() const; // of the health of whoever it is linked to; 1 when there is nobody
    void SetBarNormalized(float current, float max, bool playFeedbacks);

private:
    void OnHpUpdated(int hp);
    void OnMaxHPUpdated(int maxHp);
    void OnShieldEffectChanged(bool isActive);
    void OnRevive();

    Engine::Ref<Engine::Image> leftSideImage, rightSideImage;
    Engine::Ref<Engine::Label> nameText;
    Engine::Ref<Engine::Image> HealthBarFront;
    std::shared_ptr<Engine::Sprite> NormalHealthBar, EffectHealthBar; // without and with a shield
    Engine::Ref<Engine::ProgressBar> bar;
    Engine::Ref<IAttackable> targetAttackable;
};

} // namespace Tovak
