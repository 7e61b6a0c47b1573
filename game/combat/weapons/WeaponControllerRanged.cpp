/*
 * Turns attacks into projectiles that leave the barrel. Init has to come first: it chooses the
 * effects player and the bullets provider, for the campaign or for a match, by whether the owner
 * has a NetworkObject, and it sizes the direction lists. Before an attack CacheDirections has the
 * derived class fill the list for a normal or a heavy one. OnAttackHit then gives those directions
 * to the provider, together with a callback that leads to PlayEffects.
 */
#include "game/combat/weapons/WeaponControllerRanged.h"

#include "engine/audio/AudioSource.h"
#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/log/Log.h"
#include "engine/net/NetworkObject.h"
#include "game/combat/projectiles/BulletsProvider.h"
#include "game/combat/projectiles/IBulletController.h"
#include "game/combat/weapons/WeaponEffectsPlayer.h"
#include "game/core/ServiceProvider.h"
#include "game/core/audio/IAudioService.h"
#include "game/items/data/WeaponData.h"
#include "game/items/owned/Weapon.h"

#include <algorithm>

namespace Tovak {

namespace {

constexpr std::string_view BARREL_END = "barrel_end";

// The part that matches put above the model for its weapon slot.
template <class T> T* FindForSlot(const Engine::SceneObject& model, int weaponIndex)
{
    // Slots count from 1 and Index from 0, so weapon 1 takes the part whose Index is 0. The search
    // begins at the model itself and climbs to the root; the nearest match wins.
    for (const Engine::SceneObject* object = &model; object; object = object->Parent())
        for (T* found : object->FindAll<T>())
            if (found->Index() + 1 == weaponIndex)
                return found;
    return nullptr;
}

std::shared_ptr<Engine::Template> MuzzleFlashOf(const Engine::Template& projectile)
{
    // The flash is asked of the projectile's controller, so a sample has to be made. It is
    // inactive from the start and destroyed again, while the returned pointer keeps the flash's
    // template alive. A projectile without a controller gives null.
    Engine::SceneObject& sample =
        projectile.Instantiate(nullptr, [](Engine::SceneObject& made) { made.SetActive(false); });
    const auto* bullet = sample.Find<IBulletController>();
    const auto flash = bullet ? bullet->MuzzleParticlesPrefab() : nullptr;
    sample.Destroy();
    return flash;
}

} // namespace

// Both are defined here because the header only declares IWeaponEffectsPlayer, and the unique_ptr
// needs the whole type to delete it.
WeaponControllerRanged::WeaponControllerRanged() = default;
WeaponControllerRanged::~WeaponControllerRanged() = default;

void WeaponControllerRanged::OnCreated()
{
    FindBarrelEnd();
}

void WeaponControllerRanged::OnDestroyed()
{
    if (weaponEffectsPlayer)
        weaponEffectsPlayer->Dispose();
    if (matchEffectsPlayer)
        matchEffectsPlayer->Dispose();
    if (bulletsProvider)
        bulletsProvider->Clear();
}

void WeaponControllerRanged::FindBarrelEnd()
{
    // Runs from OnCreated, and again from Init if nothing was found. A missing barrel end is
    // logged but does not stop the setup; WeaponEffectsPlayer then leaves out the flash.
    if (!barrelLocalTransform)
        barrelLocalTransform = Object().FindChild(BARREL_END);
    if (!barrelLocalTransform)
        Engine::Log::Error("No barrel end has been added in weapon => " + Object().Name());
}

void WeaponControllerRanged::Init(int weaponIndex, Engine::SceneObject& newOwner,
                                  Engine::SceneObject* newBarrelTransform, std::shared_ptr<Weapon> newWeapon,
                                  std::function<float()> newGetRNGNext)
{
    owner = newOwner;
    weapon = std::move(newWeapon);
    barrelTransform = newBarrelTransform ? newBarrelTransform : &Object();
    GetRNGNext = std::move(newGetRNGNext);
    if (!barrelLocalTransform)
        FindBarrelEnd();

    // The hero keeps his own weapons while his player is in a match.
    const bool isMatch = newOwner.Find<Engine::NetworkObject>() != nullptr;
    // Has to precede InitEffects, which chooses the player by it. A flash set in the fields wins;
    // otherwise the campaign projectile's is taken, even in a match.
    if (!muzzleParticles)
        muzzleParticles = MuzzleFlashOf(*Projectile(false));
    InitEffects(weaponIndex, isMatch);
    InitProvider(weaponIndex, isMatch);

    const WeaponData& data = *weapon->WeaponData;
    // At least one place, since OnAttackHit reads front() for a single projectile. The heavy list
    // may be empty, and then HeavyAttack fires nothing.
    currentDirections.resize(static_cast<size_t>(std::max(1, data.projectilesPerAttack)));
    if (data.hasHeavyAttack)
        heavyCurrentDirections.resize(static_cast<size_t>(std::max(0, data.heavyAttackProjectilesPerAttack)));
}

void WeaponControllerRanged::InitEffects(int weaponIndex, bool isMatch)
{
    auto* audioSource = Find<Engine::AudioSource>();
    if (audioSource)
        audioSource->output = Service<IAudioService>().SfxMixerGroup();
    IWeaponEffectsPlayer* player = nullptr;
    // hasAudio and hasParticles only help to rule out the dummy; the player is told of sound and
    // flash by what was really found. With the dummy, or a match that has no part for this slot,
    // player stays null and Init is skipped.
    if (!hasAudio && !hasParticles && !audioSource && !muzzleParticles)
        weaponEffectsPlayer = std::make_unique<WeaponEffectsPlayerDummy>();
    else if (isMatch)
        matchEffectsPlayer = player = FindForSlot<IWeaponEffectsPlayer>(Object(), weaponIndex);
    else {
        weaponEffectsPlayer = std::make_unique<WeaponEffectsPlayer>();
        player = weaponEffectsPlayer.get();
    }
    if (player)
        player->Init(barrelLocalTransform.Get(), audioSource != nullptr, audioSource,
                     muzzleParticles != nullptr, muzzleParticles, playAudioOnEachBullet,
                     playParticlesOnEachBullet);
}

void WeaponControllerRanged::InitProvider(int weaponIndex, bool isMatch)
{
    IBulletsProvider* provider =
        isMatch ? MatchProvider(weaponIndex) : &Object().AddComponent<BulletsProvider>();
    bulletsProvider = provider;
    if (!provider)
        return;
    if (isMatch)
        provider->SetLooks(Projectile(false));
    // The barrel goes in as a function, so its position is read when asked for and follows the
    // moving weapon.
    provider->Init(Projectile(isMatch), *weapon->WeaponData, *owner, {},
                   [this] { return GetWeaponBarrelPosition(); });
}

IBulletsProvider* WeaponControllerRanged::MatchProvider(int weaponIndex)
{
    return FindForSlot<IBulletsProvider>(Object(), weaponIndex);
}

void WeaponControllerRanged::PlayEffects(int index, Engine::Vec3 direction)
{
    if (weaponEffectsPlayer)
        weaponEffectsPlayer->PlayEffects(index, direction);
    else if (matchEffectsPlayer)
        matchEffectsPlayer->PlayEffects(index, direction);
}

void WeaponControllerRanged::CacheDirections(Engine::Vec3 forward, bool isHeavy)
{
    if (forward == Engine::Vec3(0)) // to be told later
        return;
    const WeaponData& data = *weapon->WeaponData;
    if (isHeavy)
        CalculateDirections(forward, heavyCurrentDirections, data.heavyAttackProjectilesPerAttack,
                            data.heavyAttackSpreadAngle);
    else
        CalculateDirections(forward, currentDirections, data.projectilesPerAttack, data.spreadAngle);
}

void WeaponControllerRanged::OnAttackHit(OnHit OnAttackHit, bool isHeavy, Engine::SceneObject*)
{
    if (isHeavy) {
        StartRoutine(HeavyAttack(std::move(OnAttackHit)));
        return;
    }
    const WeaponData& data = *weapon->WeaponData;
    const auto effects = [this](int index, Engine::Vec3 direction) { PlayEffects(index, direction); };
    if (data.projectilesPerAttack == 1)
        bulletsProvider->FireBullet(currentDirections.front(), bonusRange, std::move(OnAttackHit), 0,
                                    effects);
    else
        bulletsProvider->FireBullets(currentDirections, bonusRange, std::move(OnAttackHit),
                                     data.projectilesPerAttack, data.delayBetweenProjectiles, effects);
}

Engine::Routine WeaponControllerRanged::HeavyAttack(OnHit OnAttackHit)
{
    const auto effects = [this](int index, Engine::Vec3 direction) { PlayEffects(index, direction); };
    const float delay = weapon->WeaponData->heavyAttackDelayBetweenProjectiles;
    // A copy, because CacheDirections may rewrite the member during the waits below.
    const std::vector<Engine::Vec3> directions = heavyCurrentDirections; // of this attack
    for (size_t i = 0; i < directions.size(); ++i) {
        // The first projectile leaves at once: three with a delay of 0.2 go at about 0, 0.2 and
        // 0.4 seconds. Without a delay there is no wait between them.
        if (i > 0 && delay > 0)
            co_await Engine::Seconds(delay);
        bulletsProvider->FireBullet(directions[i], bonusRange, OnAttackHit, static_cast<int>(i), effects);
    }
}

Engine::Vec3 WeaponControllerRanged::GetWeaponBarrelPosition() const
{
    const Engine::Vec3 barrel = barrelTransform->Position();
    const Engine::Vec3 reach = barrel - owner->Position();
    // The angle has no side, so the sign of the cross product's y supplies it: 30 becomes -30 when
    // that is negative. The offset is then turned about the vertical by the result.
    float angle = Engine::AngleBetween(Engine::Forward, reach);
    if (glm::cross(Engine::Forward, reach).y < 0)
        angle = -angle;
    return barrel + Engine::FromEuler({0, angle, 0}) * weaponBarrelOffsetVector;
}

void WeaponControllerRanged::Describe(Engine::Fields& f)
{
    f("weaponBarrelOffsetVector", weaponBarrelOffsetVector)("playAudioOnEachBullet", playAudioOnEachBullet);
    f("playParticlesOnEachBullet", playParticlesOnEachBullet)("hasAudio", hasAudio);
    f("hasParticles", hasParticles)("muzzleParticles", muzzleParticles);
}

} // namespace Tovak
