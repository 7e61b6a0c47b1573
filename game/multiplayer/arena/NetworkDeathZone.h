#pragma once

#include "engine/scene/Component.h"

#include <vector>

namespace Engine {
class Collider;
}

namespace Tovak {

class NetworkPlayerAttackable;

// A part of an arena that hurts whoever is in it while it is switched on. Its children are its volumes.
class NetworkDeathZone : public Engine::Component
{
public:
    // Takes this share of their full health from all inside; on the server.
    void DoDamage(float dmgPerc);

    void OnCreated() override;

private:
    void OnEntered(Engine::Collider& other);
    void OnLeft(Engine::Collider& other);
    bool Holds(const NetworkPlayerAttackable& avatar) const;

    // One entry for each volume that he stands in.
    std::vector<Engine::Ref<NetworkPlayerAttackable>> playerAttackables;
    std::vector<Engine::Ref<Engine::Collider>> volumes;
};

} // namespace Tovak
