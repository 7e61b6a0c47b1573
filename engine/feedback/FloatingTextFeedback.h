#pragma once

#include "engine/feedback/FeedbackStep.h"
#include "engine/feedback/FloatingText.h"

namespace Engine {

// Lets a text pop up where the sequence is played. The sequence does not wait for it to fade.
class FloatingTextFeedback : public FeedbackStep
{
public:
    FloatingText::Look look; // without a text it shows the intensity, rounded
    Vec3 offset{0};
    bool oneAtATime = false; // its next text takes the last one's place
    void Describe(Fields& fields) override;

protected:
    void OnBegin() override;
};

} // namespace Engine
