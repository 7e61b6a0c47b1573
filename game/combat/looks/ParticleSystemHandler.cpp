#include "game/combat/looks/ParticleSystemHandler.h"

#include "engine/visual/Particles.h"

namespace Tovak {

namespace {

const Engine::RegisterComponent<ParticleSystemHandler> registration("ParticleSystemHandler");

} // namespace

void ParticleSystemHandler::OnCreated()
{
    particles = FindInChildren<Engine::Particles>();
    if (particles)
        particles->Stop();
}

void ParticleSystemHandler::OnUpdate()
{
    if (isFinished || (particles && particles->IsPlaying(true)))
        return;
    isFinished = true;
    if (ReleaseToPool)
        ReleaseToPool(*this);
    else
        Object().Destroy();
}

void ParticleSystemHandler::Play()
{
    isFinished = false;
    if (particles)
        particles->Restart();
}

void ParticleSystemHandler::OnRelease()
{
    Object().SetActive(false);
    _Reset();
}

void ParticleSystemHandler::_Reset()
{
    if (particles)
        particles->Stop();
    isFinished = false;
}

} // namespace Tovak
