#pragma once

#include "game/campaign/levels/IDropDisplay.h"
#include "game/combat/WeaponTypeDamagePair.h"
#include "game/combat/targets/Attackable.h"

namespace Engine {
class Body;
class FeedbackSequence;
} // namespace Engine

namespace Tovak {

// A prop that breaks into pieces after some hits, however hard each of them is.
class EnvironmentAttackable : public Attackable, public IDollarDropDisplay
{
public:
    EnvironmentAttackable() : Attackable(NoTeam) {}

    uint16_t GUID = 0; // in its map, for matches

    void OnCreated() override;

    void TakeDamage(int damage, Engine::Vec3 direction, WeaponSubType weaponSubtype, uint8_t team,
                    int playerRef = -1, bool isBossHit = false) override;
    void Kill(Engine::Vec3 direction) override; // breaks it without a hit
    std::string Name() const override { return {}; }
    void PlayDollarDropFeedback(const std::string& dollars) override;

    void Describe(Engine::Fields& fields) override;

private:
    int HitCost(WeaponSubType weaponSubtype) const;
    void Break(Engine::Vec3 direction);
    void PushPieces(Engine::Vec3 direction);
    Engine::Routine ShowDollars();

    float forceFactor = 1;    // of the push on the pieces
    float deathDuaration = 3; // seconds until the pieces go
    float killingTextDelay = 0;
    Engine::Ref<Engine::SceneObject> destroyedParent; // the pieces, hidden until it breaks
    std::vector<WeaponTypeDamagePair> DamagePerWeaponTypePairs;
    Engine::Ref<Engine::FeedbackSequence> onDestroyFeedbacks, OnDollarDropFeedbacks;

    std::vector<Engine::Ref<Engine::Body>> rbs;
};

} // namespace Tovak
