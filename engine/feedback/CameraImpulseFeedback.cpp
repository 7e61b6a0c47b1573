/*
 * Plays the authored impulse through the world's CameraImpulses when the step begins, at the
 * step's own position, and adds impulse and velocity to the described fields.
 */
#include "engine/feedback/CameraImpulseFeedback.h"

#include "engine/feedback/FeedbackSequence.h"
#include "engine/scene/World.h"

namespace Engine {

void CameraImpulseFeedback::OnBegin()
{
    Sequence().GetWorld().System<CameraImpulses>().Play(impulse, Position(), velocity);
}

void CameraImpulseFeedback::Describe(Fields& fields)
{
    FeedbackStep::Describe(fields);
    fields("impulse", impulse)("velocity", velocity);
}

namespace {
const RegisterAsset<CameraImpulseFeedback> registration("CameraImpulseFeedback");
}

} // namespace Engine
