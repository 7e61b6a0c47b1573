/*
 * Draws its object after a target in late updates, and destroys it when a target it once had is
 * gone.
 */
#include "game/combat/looks/FollowParticles.h"

#include "engine/content/Fields.h"
#include "engine/scene/World.h"
#include "engine/visual/Particles.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<FollowParticles> registration("FollowParticles");

} // namespace

void FollowParticles::Describe(Fields& f)
{
    f("particles", particles)("speed", speed);
}

void FollowParticles::OnLateUpdate()
{
    // Covers part of the remaining gap, a tenth at speed 5 in a frame of 0.02 seconds. The clamp
    // keeps a long frame from overshooting.
    if (target)
        GetTransform().SetPosition(Lerp(GetTransform().Position(), target->Position(),
                                        Clamp01(GetWorld().GetTime().Delta() * speed)));
    else if (isFollowing) // it has no other end then
        Object().Destroy();
}

void FollowParticles::EnableParticles(bool enable)
{
    if (target)
        GetTransform().SetPosition(target->Position());
    particles->Clear();
    enable ? particles->Play() : particles->Stop();
}

} // namespace Tovak
