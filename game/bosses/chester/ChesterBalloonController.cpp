#include "game/bosses/chester/ChesterBalloonController.h"

#include "engine/animation/Animator.h"
#include "engine/audio/AudioSource.h"
#include "engine/audio/Sound.h"
#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/physics/Collider.h"
#include "engine/physics/Physics.h"
#include "engine/scene/World.h"
#include "engine/visual/GroundMarker.h"
#include "engine/visual/Particles.h"
#include "game/bosses/common/VictimOf.h"
#include "game/core/ServiceProvider.h"
#include "game/core/audio/IAudioService.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<ChesterBalloonController> registration("ChesterBalloonController");

constexpr float Fuse = 0.5f; // seconds between the last breath and the burst

} // namespace

void ChesterBalloonController::Setup(LayerMask mask)
{
    layerMask = mask;
    audioSource = Find<AudioSource>();
    body = Find<Collider>();
    animator = FindInChildren<Animator>();
    if (audioSource)
        audioSource->output = Service<IAudioService>().SfxMixerGroup();
    colBuffer.resize(static_cast<size_t>(colliderBufferSize));
    if (popAudioClip)
        popDuration = static_cast<float>(popAudioClip->Seconds());
    else if (popParticles)
        popDuration = popParticles->duration;
}

void ChesterBalloonController::SpawnBalloon(Spawn spawn, Balloons& balloons)
{
    Random& random = GetWorld().GetRandom();
    current = std::move(spawn);
    Object().SetParent(nullptr);
    Object().SetPose(current.position + Up * current.yOffset, LookRotation(-Forward)); // grins at the player
    Object().SetLocalScale(Vec3(current.size.start));
    Object().SetActive(true);
    mesh->SetActive(true);
    body->SetEnabled(true);
    OnSpawnFeedbacks->Play();
    animator->Play("Float", 0, random.Unit()); // they bob out of step
    isDead = false;
    SetCurrentMaxHitPoints(current.hits);
    SetHitPoints(current.hits);
    list = &balloons;
    if (std::find(balloons.begin(), balloons.end(), this) == balloons.end())
        balloons.emplace_back(this);
    growth = StartRoutine(Inflate(random.Float(current.lifetime.x, current.lifetime.y)));
}

Routine ChesterBalloonController::Inflate(float lifetime)
{
    co_await Seconds(OnSpawnFeedbacks->TotalDuration());
    PlayAudio(expandAudioClip, true);
    const auto grow = [this](float share) {
        const auto sizeOf = [share](Growth size) { return size.start + (size.end - size.start) * share; };
        const float sign = sizeOf(current.indicatorSize);
        if (current.indicator)
            current.indicator->SetLocalScale({sign, 1, sign});
        Object().SetLocalScale(Vec3(sizeOf(current.size)));
    };
    grow(0);
    if (current.indicator)
        current.indicator->SetActive(true);
    const Ref<GroundMarker> sign = current.indicator ? current.indicator->Find<GroundMarker>() : nullptr;
    for (float t = 0; t < lifetime + Fuse;) {
        t += GetWorld().GetTime().Delta();
        grow(Clamp01(t / lifetime));
        if (sign)
            sign->fill = Clamp01(t / (lifetime + Fuse));
        co_await NextFrame();
    }
    PopBalloon();
}

void ChesterBalloonController::PopBalloon()
{
    HideMesh();
    const size_t count = Physics::OverlapSphere(Object().Position(), current.range, colBuffer, layerMask);
    std::vector<Ref<IAttackable>> near;
    for (Collider* found : std::span(colBuffer).first(count))
        if (IAttackable* const target = VictimOf(*found))
            near.emplace_back(target);
    for (const auto& target : near)
        if (target && !target->IsDead())
            current.OnAttackHit(*target);
    StartRoutine(PoppingEffectRoutine());
}

void ChesterBalloonController::TakeDamage(int, Vec3, WeaponSubType, uint8_t, int, bool)
{
    if (isDead) // the rest of a volley
        return;
    SetHitPoints(currentHitPoints - 1);
    if (currentHitPoints > 0)
        return;
    growth.Stop();
    isDead = true;
    body->SetEnabled(false);
    HideMesh();
    StartRoutine(PoppingEffectRoutine());
}

void ChesterBalloonController::DestroyBalloon()
{
    HideMesh();
    StartRoutine(PoppingEffectRoutine());
}

// Its release hides the object, which ends all that still runs on it: it goes back once.
Routine ChesterBalloonController::PoppingEffectRoutine()
{
    PlayAudio(popAudioClip, false);
    if (popParticles)
        popParticles->Restart();
    co_await Seconds(popDuration);
    HideMesh(); // the growth may have shown the sign again
    std::erase_if(*list, [this](const Ref<ChesterBalloonController>& balloon) { return balloon == this; });
    if (ReleaseToPool)
        ReleaseToPool(*this);
    else
        Object().Destroy();
}

void ChesterBalloonController::HideMesh()
{
    mesh->SetActive(false);
    if (current.indicator)
        current.indicator->SetActive(false);
}

void ChesterBalloonController::PlayAudio(const std::shared_ptr<Sound>& clip, bool loop)
{
    if (!audioSource)
        return;
    audioSource->Stop();
    audioSource->SetClip(clip);
    audioSource->loop = loop;
    audioSource->Play();
}

void ChesterBalloonController::Describe(Fields& f)
{
    f("mesh", mesh)("popParticles", popParticles)("colliderBufferSize", colliderBufferSize);
    f("OnSpawnFeedbacks", OnSpawnFeedbacks)("expandAudioClip", expandAudioClip);
    f("popAudioClip", popAudioClip);
    f.Check(colliderBufferSize > 0, "colliderBufferSize", "at least 1");
}

} // namespace Tovak
