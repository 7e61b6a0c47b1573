#include "game/combat/props/EnvironmentAttackable.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/feedback/FloatingTextFeedback.h"
#include "engine/navigation/NavObstacle.h"
#include "engine/physics/Body.h"
#include "engine/physics/Collider.h"
#include "engine/scene/World.h"
#include "engine/visual/Model.h"
#include "game/campaign/IInGameManager.h"
#include "game/combat/ICombatService.h"
#include "game/combat/props/IEnvironmentAdapter.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"
#include "game/multiplayer/arena/NetworkEnvironmentAttackableAdapter.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<EnvironmentAttackable> registration("EnvironmentAttackable");

bool IsCampaign()
{
    return Service<IMasterManagerService>().CurrentGameMode() == GameMode::SINGLEPLAYER;
}

} // namespace

void EnvironmentAttackable::Describe(Fields& f)
{
    f("hits", currentHitPoints)("forceFactor", forceFactor)("deathDuaration", deathDuaration);
    f("destroyedParent", destroyedParent)("DamagePerWeaponTypePairs", DamagePerWeaponTypePairs);
    f("onDestroyFeedbacks", onDestroyFeedbacks)("killingTextDelay", killingTextDelay);
    f("OnDollarDropFeedbacks", OnDollarDropFeedbacks)("GUID", GUID);
    f.Check(currentHitPoints > 0, "hits", "more than 0");
}

void EnvironmentAttackable::OnCreated()
{
    for (Body* body : Object().FindAllInChildren<Body>())
        rbs.emplace_back(body);
    if (destroyedParent)
        destroyedParent->SetActive(false);
    SetCurrentMaxHitPoints(currentHitPoints);
    SetHitPoints(currentHitPoints);
    if (!IsCampaign() && !Find<IEnvironmentAdapter>())
        Object().AddComponent<NetworkEnvironmentAttackableAdapter>();
}

int EnvironmentAttackable::HitCost(WeaponSubType weaponSubtype) const
{
    for (const WeaponTypeDamagePair& pair : DamagePerWeaponTypePairs)
        if (pair.WeaponSubtype == weaponSubtype)
            return pair.Damage;
    return Service<ICombatService>().GetDamageFromWeaponType(weaponSubtype);
}

// Neither teams nor its end matter: a broken prop has no collider left to hit.
void EnvironmentAttackable::TakeDamage(int, Vec3 direction, WeaponSubType weaponSubtype, uint8_t,
                                       int playerRef, bool)
{
    IEnvironmentAdapter* match = IsCampaign() ? nullptr : Find<IEnvironmentAdapter>();
    if (match && !match->IsServer())
        return;
    SetHitPoints(currentHitPoints - HitCost(weaponSubtype));
    if (currentHitPoints > 0)
        return;
    onDeath(direction);
    isDead = true;
    if (match)
        match->OnDeath(playerRef, weaponSubtype, direction);
    Break(direction);
}

void EnvironmentAttackable::Kill(Vec3 direction)
{
    if (std::exchange(isDead, true))
        return;
    Break(direction);
}

void EnvironmentAttackable::Break(Vec3 direction)
{
    if (IsCampaign())
        Service<IInGameManager>().OnEnvironmentKill(*this);
    if (auto* collider = Find<Collider>())
        collider->SetEnabled(false);
    if (auto* obstacle = Find<NavObstacle>())
        obstacle->SetEnabled(false);
    if (auto* model = FindInChildren<Model>())
        model->SetEnabled(false);
    Object().DestroyAfter(deathDuaration);
    if (const auto* match = Find<IEnvironmentAdapter>(); match && !match->IsSeen())
        return;
    if (destroyedParent)
        destroyedParent->SetActive(true);
    if (onDestroyFeedbacks)
        onDestroyFeedbacks->Play();
    PushPieces(direction);
}

void EnvironmentAttackable::PushPieces(Vec3 direction)
{
    const bool hasNone = Length(direction) < 1e-5f;
    const Vec3 away = hasNone ? GetWorld().GetRandom().OnSphere() : Normalized(direction);
    for (const Ref<Body>& piece : rbs)
        if (piece)
            piece->AddForce(away * forceFactor);
}

void EnvironmentAttackable::PlayDollarDropFeedback(const std::string& dollars)
{
    if (!OnDollarDropFeedbacks)
        return;
    if (auto* text = OnDollarDropFeedbacks->First<FloatingTextFeedback>())
        text->look.text = "<sprite name=T_Dollars>" + dollars;
    StartRoutine(ShowDollars());
}

Routine EnvironmentAttackable::ShowDollars()
{
    co_await Seconds(killingTextDelay + 0.5f);
    OnDollarDropFeedbacks->Play();
}

} // namespace Tovak
