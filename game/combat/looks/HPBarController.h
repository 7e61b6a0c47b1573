#pragma once

#include "engine/math/Math.h"
#include "engine/scene/Component.h"

namespace Engine {
class WorldBar;
}

namespace Tovak {

class IAttackable;

// The bar over a unit's head, on an object of its own below the unit. It follows the unit's health and
// shows when a shield is on.
class HPBarController : public Engine::Component
{
public:
    void OnStart() override;
    void OnUpdate() override;

    void ShowBar(bool show);
    void ResetHPBar() { share = shown = 1; }
    void SetBarNormalized(int current, int max); // glides there while it is seen

    void Describe(Engine::Fields& fields) override;

private:
    void OnHpChanged(int hp);
    void OnMaxHpChanged(int maxHp);
    void OnShiledStateChanged(bool enabled);
    void OnRevive() { ResetHPBar(); }

    Engine::Color normalColor{0.36f, 0.86f, 0.3f, 1}, shieldColor{0.4f, 0.8f, 1, 1};
    Engine::Ref<Engine::WorldBar> bar;
    Engine::Ref<IAttackable> target;
    float share = 1, shown = 1;
};

} // namespace Tovak
