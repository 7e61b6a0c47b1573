/*
 * Runs a pooled egg from laying to its end. SpawnEgg resets it, enters it in the caller's list and
 * starts the Hatch countdown. The last hit, the end of the countdown and DestroyEgg all lead to
 * EndNow, which hides the egg and starts End; that plays the closing feedback, takes the egg off
 * the list and gives it back. Init must come before SpawnEgg, as it finds the collider and
 * animator used there.
 */
#include "game/bosses/rooster/RoosterEggController.h"

#include "engine/animation/Animator.h"
#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/physics/Collider.h"
#include "engine/scene/World.h"
#include "game/campaign/spawning/SimpleAddressablesSpawnable.h"

#include <algorithm>

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<RoosterEggController> registration("RoosterEggController");

constexpr const char* HATCH = "Hatch";

} // namespace

void RoosterEggController::Init(std::function<void(ISpawnable&)> Release)
{
    ReleaseToPool = std::move(Release);
    body = Find<Collider>();
    animator = FindInChildren<Animator>();
}

void RoosterEggController::SpawnEgg(Vec3 position, float eggSpawnYOffset, Vec2 lifetimeRange, int hits,
                                    Eggs& eggs)
{
    Random& random = GetWorld().GetRandom();
    Object().SetActive(true);
    ShowMesh(true);
    body->SetEnabled(true);
    // Laid eggs leave the boss's hierarchy before the pose is set, so they do not move along with
    // him.
    Object().SetParent(nullptr);
    animator->speed = 1;
    Object().SetPose(position + Up * eggSpawnYOffset, FromEuler({0, random.Float(0, 360), 0}));
    if (OnSpawnFeedbacks)
        OnSpawnFeedbacks->Play();
    SetHitPoints(hits);
    SetCurrentMaxHitPoints(hits);
    // A reused egg still carries flags from its last life, and TakeDamage ignores hits while
    // either is set.
    isDead = isEnding = false;
    list = &eggs;
    if (std::find(eggs.begin(), eggs.end(), this) == eggs.end())
        eggs.emplace_back(this);
    lifetime = random.Float(lifetimeRange.x, lifetimeRange.y);
    hatching = StartRoutine(Hatch());
}

Routine RoosterEggController::Hatch()
{
    co_await Seconds(OnSpawnFeedbacks ? OnSpawnFeedbacks->TotalDuration() : 0);
    // With a lifetime of 4, the trigger comes 2 seconds after the spawn feedback, half the top
    // speed at 3, full speed at 4 and the chicken at 4.5.
    co_await Seconds(lifetime * 0.5f);
    animator->SetTrigger(HATCH);
    co_await Seconds(lifetime * 0.25f);
    animator->speed = hatchShakingMaxSpeed * 0.5f;
    co_await Seconds(lifetime * 0.25f);
    animator->speed = hatchShakingMaxSpeed;
    co_await Seconds(0.5f);
    chickenSpawnable->Spawn(Object(), 0, nullptr);
    EndNow();
}

void RoosterEggController::TakeDamage(int, Vec3, WeaponSubType, uint8_t hitTeam, int, bool)
{
    if (hitTeam == Team() || isDead || isEnding)
        return;
    SetHitPoints(currentHitPoints - 1);
    if (currentHitPoints > 0)
        return;
    isDead = true;
    if (OnDestroyFeedbacks)
        OnDestroyFeedbacks->Play();
    EndNow();
}

void RoosterEggController::DestroyEgg()
{
    if (!isEnding)
        EndNow();
}

void RoosterEggController::EndNow()
{
    isEnding = true;
    // Stopping the countdown keeps a broken or removed egg from hatching.
    hatching.Stop();
    body->SetEnabled(false);
    ShowMesh(false);
    StartRoutine(End());
}

Routine RoosterEggController::End()
{
    if (OnHatchFeedbacks) {
        OnHatchFeedbacks->Play();
        co_await Seconds(OnHatchFeedbacks->TotalDuration());
    }
    // The egg leaves the list before the release, since the pool may hand it out again afterwards.
    std::erase_if(*list, [this](const Ref<RoosterEggController>& egg) { return egg == this; });
    if (ReleaseToPool)
        ReleaseToPool(*this);
    else
        Object().Destroy();
}

void RoosterEggController::ShowMesh(bool shown)
{
    if (mesh)
        mesh->SetActive(shown);
}

void RoosterEggController::Describe(Fields& f)
{
    f("chickenSpawnable", chickenSpawnable)("hatchShakingMaxSpeed", hatchShakingMaxSpeed);
    f("OnSpawnFeedbacks", OnSpawnFeedbacks)("OnHatchFeedbacks", OnHatchFeedbacks);
    f("OnDestroyFeedbacks", OnDestroyFeedbacks)("mesh", mesh);
    f.Check(chickenSpawnable != nullptr, "chickenSpawnable", "what hatches");
}

} // namespace Tovak
