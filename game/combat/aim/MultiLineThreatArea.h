#pragma once

#include "engine/scene/Component.h"

#include <vector>

namespace Engine {
class Line;
}

namespace Tovak {

// Announces the way that somebody is about to run: one stretch goes with each that he has done.
class MultiLineThreatArea : public Engine::Component
{
public:
    void Enable(const std::vector<Engine::Vec3>& points); // in the order of the run
    void RemoveLastPosition();                            // the run's first
    void Disable() { Object().SetActive(false); }
    void Describe(Engine::Fields& fields) override;

private:
    float yPosition = 0.1f;
    Engine::Ref<Engine::Line> lineRenderer;
};

} // namespace Tovak
