#pragma once

#include "engine/feedback/FeedbackStep.h"
#include "engine/visual/CameraImpulses.h"

namespace Engine {

// Shakes the cameras near the place where the sequence is played.
class CameraImpulseFeedback : public FeedbackStep
{
public:
    ImpulseDefinition impulse;
    Vec3 velocity{0, -0.3f, 0};
    void Describe(Fields& fields) override;

protected:
    void OnBegin() override;
};

} // namespace Engine
