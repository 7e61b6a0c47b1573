#pragma once

#include "engine/scene/Component.h"

namespace Engine {
class Particles;
}

namespace Tovak {

// Particles that trail behind somebody, and go with him.
class FollowParticles : public Engine::Component
{
public:
    void OnLateUpdate() override;
    void Describe(Engine::Fields& fields) override;

    void Init(Engine::SceneObject& whom)
    {
        target = whom;
        isFollowing = true;
    }
    void EnableParticles(bool enable); // from where the target is

private:
    Engine::Ref<Engine::Particles> particles;
    float speed = 5; // share of the way in a second
    Engine::Ref<Engine::SceneObject> target;
    bool isFollowing = false;
};

} // namespace Tovak
