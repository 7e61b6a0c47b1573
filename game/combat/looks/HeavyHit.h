#pragma once

#include "engine/scene/Component.h"

namespace Engine {
class FeedbackSequence;
class Model;
} // namespace Engine

namespace Tovak {

// How a fighter's heavy blows are felt: the camera trembles, and the figures stand still for a moment.
// Only the picture does; the fight goes on.
class HeavyHit : public Engine::Component
{
public:
    // Whoever shoots doesn't stand still himself: he may be running.
    void Show(const Engine::SceneObject& victim, bool withFigure);
    void Describe(Engine::Fields& fields) override;

private:
    Engine::Ref<Engine::Model> figure; // the fighter's
    Engine::Ref<Engine::FeedbackSequence> feedbacks;
    float hold = 0.05f; // seconds
};

} // namespace Tovak
