#include "engine/feedback/ParticlesFeedback.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackTargets.h"
#include "engine/scene/SceneObject.h"
#include "engine/visual/Particles.h"

namespace Engine {

void ParticlesFeedback::OnBegin()
{
    if (moveToPosition)
        Target().SetPosition(Position());
    for (Particles* particles : Target().FindAllInChildren<Particles>())
        particles->Restart(false);
    for (Emitter* emitter : Target().FindAllInChildren<Emitter>())
        emitter->Play();
}

void ParticlesFeedback::OnStopped()
{
    for (Particles* particles : Target().FindAllInChildren<Particles>())
        particles->Stop(false);
    for (Emitter* emitter : Target().FindAllInChildren<Emitter>())
        emitter->Stop();
}

void ParticlesFeedback::Describe(Fields& fields)
{
    FeedbackStep::Describe(fields);
    fields("moveToPosition", moveToPosition);
}

namespace {
const RegisterAsset<ParticlesFeedback> registration("ParticlesFeedback");
}

} // namespace Engine
