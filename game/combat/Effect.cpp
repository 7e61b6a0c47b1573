#include "game/combat/Effect.h"

#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/scene/SceneObject.h"
#include "engine/visual/Particles.h"
#include "game/combat/EffectData.h"
#include "game/combat/looks/FollowParticles.h"

namespace Tovak {

void Effect::ActivateRender(EffectContext& context, const EffectData&)
{
    IsFinished = false;
    if (!particlesTemplate || !context.particlesTransform)
        return;
    particles = particlesTemplate->Instantiate(context.particlesTransform.Get());
    particles->SetLocalPosition(positionOffset);
    if (auto* trail = particles->Find<FollowParticles>()) {
        particles->SetParent(nullptr);
        trail->Init(*context.particlesTransform);
        trail->EnableParticles(true);
    } else if (auto* shown = particles->FindInChildren<Engine::Particles>())
        shown->Play();
}

void Effect::UpdateRender(EffectContext&, const EffectData& data)
{
    if (!data.isActive)
        IsFinished = true;
}

void Effect::DiscardRender()
{
    if (particles)
        particles->Destroy();
    particles = nullptr;
}

void Effect::Describe(Engine::Fields& f)
{
    f("GUID", GUID)("value", value)("duration", duration)("Name", _name);
    f("particlesTemplate", particlesTemplate)("positionOffset", positionOffset);
}

} // namespace Tovak
