#pragma once

#include "engine/feedback/FeedbackStep.h"

namespace Engine {

// Sets off the particles of the target and of all below it.
class ParticlesFeedback : public FeedbackStep
{
public:
    bool moveToPosition = false; // to where the sequence is played
    void Describe(Fields& fields) override;

protected:
    void OnBegin() override;
    void OnStopped() override;
};

} // namespace Engine
