#pragma once

#include "engine/physics/Layer.h"
#include "game/combat/targets/Attackable.h"
#include "game/core/pools/ISpawnable.h"

#include <functional>
#include <vector>

namespace Engine {
class Animator;
class AudioSource;
class Collider;
class FeedbackSequence;
class Particles;
class Sound;
} // namespace Engine

namespace Tovak {

// Grows until it bursts over everybody near, unless it is hit often enough before, however hard.
class ChesterBalloonController : public Attackable, public ISpawnable
{
public:
    using Balloons = std::vector<Engine::Ref<ChesterBalloonController>>;

    struct Growth
    {
        float start = 1, end = 1; // scales
    };
    // One life of a balloon.
    struct Spawn
    {
        Engine::Vec3 position{0};   // on the ground
        float yOffset = 0;          // above it
        Engine::Vec2 lifetime{1};   // seconds of growing, drawn from … to
        int hits = 1;               // until it pops without harm
        float range = 1;            // of its burst
        Growth size, indicatorSize; // of itself, and of its sign on the ground
        Engine::Ref<Engine::SceneObject> indicator;
        std::function<void(IAttackable& target)> OnAttackHit;
    };

    ChesterBalloonController() : Attackable(EnemyTeam) {}

    void Setup(Engine::LayerMask layerMask); // once: who can be hurt
    // `list` holds the balloon until it is over.
    void SpawnBalloon(Spawn spawn, Balloons& list);
    // Pops without a burst. One that was about to burst still may: he has the last laugh.
    void DestroyBalloon();

    Engine::SceneObject& Transform() override { return Object(); }
    void Init(std::function<void(ISpawnable&)> Release) override { ReleaseToPool = std::move(Release); }
    void Clear() override {}
    void OnRelease() override {}
    void OnRequested() override {}

    void TakeDamage(int damage, Engine::Vec3 direction, WeaponSubType weaponType, uint8_t team,
                    int playerRef = -1, bool isBossHit = false) override;
    void Describe(Engine::Fields& fields) override;

private:
    Engine::Routine Inflate(float lifetime);
    void PopBalloon();
    Engine::Routine PoppingEffectRoutine();
    void HideMesh(); // and the sign
    void PlayAudio(const std::shared_ptr<Engine::Sound>& clip, bool loop);

    Engine::Ref<Engine::SceneObject> mesh;
    Engine::Ref<Engine::Particles> popParticles;
    int colliderBufferSize = 30;
    Engine::Ref<Engine::FeedbackSequence> OnSpawnFeedbacks; // it grows when they are over
    std::shared_ptr<Engine::Sound> expandAudioClip, popAudioClip;

    Engine::Ref<Engine::AudioSource> audioSource;
    Engine::Ref<Engine::Collider> body;
    Engine::Ref<Engine::Animator> animator;
    std::function<void(ISpawnable&)> ReleaseToPool;
    Engine::LayerMask layerMask = 0;
    std::vector<Engine::Collider*> colBuffer;
    float popDuration = 0; // seconds
    Spawn current;
    Balloons* list = nullptr; // of the boss, who clears his balloons before he goes
    Engine::RoutineHandle growth;
};

} // namespace Tovak
