#pragma once

#include "game/combat/WeaponController.h"

#include <vector>

namespace Engine {
class Template;
}

namespace Tovak {

class IBulletsProvider;
class IWeaponEffectsPlayer;

// A weapon whose attacks leave its barrel. Those who derive from it say what flies and which ways.
class WeaponControllerRanged : public WeaponController
{
public:
    WeaponControllerRanged();
    ~WeaponControllerRanged() override;

    void OnCreated() override;
    void OnDestroyed() override;
    void Describe(Engine::Fields& fields) override;

    void Init(int weaponIndex, Engine::SceneObject& owner, Engine::SceneObject* barrelTransform,
              std::shared_ptr<Weapon> weapon, std::function<float()> GetRNGNext) override;
    // Normal attacks leave as one burst, heavy ones step by step.
    void OnAttackHit(OnHit OnAttackHit, bool isHeavy, Engine::SceneObject* targetTransform) override;
    void OnAttackFinished() override {}
    void SetWeapon(std::shared_ptr<Weapon> newWeapon) override { weapon = std::move(newWeapon); }
    void CacheDirections(Engine::Vec3 forwardDirections, bool isHeavy) override;
    void UpdateWeaponRange(float perc) override { bonusRange = perc; }

    // Where projectiles start. The offset turns with the character.
    Engine::Vec3 GetWeaponBarrelPosition() const;
    void SetBarrelOffset(Engine::Vec3 offset) { weaponBarrelOffsetVector = offset; }

protected:
    virtual void CalculateDirections(Engine::Vec3 /*forward*/, std::vector<Engine::Vec3>& /*directions*/,
                                     int /*projectilesCount*/, float /*spreadAngle*/)
    {
    }
    // The projectile's template, and the one that matches use.
    virtual const std::shared_ptr<Engine::Template>& Projectile(bool isMatch) const = 0;
    virtual IBulletsProvider* MatchProvider(int weaponIndex);
    void PlayEffects(int index, Engine::Vec3 direction); // of a shot: its flash and its bang

    Engine::Vec3 weaponBarrelOffsetVector{0};
    bool playAudioOnEachBullet = false, playParticlesOnEachBullet = false;
    bool hasAudio = false, hasParticles = false;
    Engine::Ref<Engine::SceneObject> barrelTransform;
    std::shared_ptr<Weapon> weapon;
    Engine::Ref<Engine::SceneObject> owner;
    Engine::Ref<Engine::SceneObject> barrelLocalTransform;
    std::shared_ptr<Engine::Template> muzzleParticles;
    float bonusRange = 0; // of the current attack, a fraction
    std::vector<Engine::Vec3> currentDirections, heavyCurrentDirections;
    Engine::Ref<IBulletsProvider> bulletsProvider;

private:
    void FindBarrelEnd();
    void InitEffects(int weaponIndex, bool isMatch);
    void InitProvider(int weaponIndex, bool isMatch);
    Engine::Routine HeavyAttack(OnHit OnAttackHit);

    std::unique_ptr<IWeaponEffectsPlayer> weaponEffectsPlayer;
    Engine::Ref<IWeaponEffectsPlayer> matchEffectsPlayer; // stands above the model
};

} // namespace Tovak
