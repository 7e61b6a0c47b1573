/*
 * A practice target on the enemy team that can be struck over and over. A blow only sets a trigger
 * on an animator among its children; no health is kept, so it stays alive and targetable however
 * much it takes.
 */
#include "engine/animation/Animator.h"
#include "engine/content/Fields.h"
#include "engine/physics/Collider.h"
#include "game/combat/targets/Attackable.h"

using namespace Engine;

namespace Tovak {

namespace {

// Takes every blow and never falls.
class EnemyAttackableDebug : public Attackable
{
public:
    EnemyAttackableDebug() : Attackable(EnemyTeam) {}
    void Describe(Fields& f) override
    {
        f("hitParticlesTransform", hitParticlesTransform)("capsuleCollider", capsuleCollider);
    }
    void OnCreated() override { animator = FindInChildren<Animator>(); }

    // The parameters have no names because none of them counts: damage of 1 and of 1000 give the
    // same reaction.
    void TakeDamage(int, Vec3, WeaponSubType, uint8_t, int, bool) override
    {
        animator->SetTrigger("OnDamage");
    }
    bool IsDead() const override { return false; }
    bool CanBeTargetted() const override { return true; }
    float HitStopDuration() const override { return 0; }
    // The collider must be assigned before this is asked, as the radius is read straight from it.
    float ColliderRadius() const override { return capsuleCollider->Radius(); }

private:
    Ref<SceneObject> hitParticlesTransform;
    Ref<CapsuleCollider> capsuleCollider;
    Ref<Animator> animator;
};

const RegisterComponent<EnemyAttackableDebug> registration("EnemyAttackableDebug");

} // namespace

} // namespace Tovak
