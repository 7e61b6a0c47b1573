#pragma once

#include "engine/scene/Component.h"
#include "game/core/IState.h"

namespace Engine {
class Animator;
class AudioSource;
class NavAgent;
class Sound;
} // namespace Engine

namespace Tovak {

// At home he keeps his master company: he trots after him, and sits down beside him with an eye on the
// player.
class DizAtHomeState : public IState
{
public:
    DizAtHomeState(Engine::Component& dog, Engine::AudioSource& voice, std::shared_ptr<Engine::Sound> pant);
    void OnEnter() override;
    void OnUpdate() override;
    void OnExit() override;

private:
    void LookAtThePlayer(float seconds);
    void BeHappyNowAndThen(float seconds);

    Engine::Ref<Engine::SceneObject> dog;
    Engine::Ref<Engine::NavAgent> agent;
    Engine::Ref<Engine::Animator> animator;
    Engine::Ref<Engine::AudioSource> voice;
    std::shared_ptr<Engine::Sound> pant;
    bool walks = false;
    float stuck = 0, untilHappy = 5; // seconds
};

} // namespace Tovak
