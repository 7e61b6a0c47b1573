/*
 * A simple foe that serves as enemy or boss, depending on isBoss. Its pool hands it a release
 * function, wakes it on request and puts it to sleep on release; being enabled and disabled
 * subscribes and unsubscribes it. While alive it walks to the hero and hits him at intervals. Its
 * death starts a routine that reports the kill to IInGameManager, and a won or abandoned sub-map
 * sends it away as well.
 */
#include "engine/content/Fields.h"
#include "engine/navigation/NavAgent.h"
#include "engine/scene/World.h"
#include "game/bosses/common/IBossController.h"
#include "game/campaign/IInGameManager.h"
#include "game/campaign/ISpawnable.h"
#include "game/combat/targets/EnemyAttackable.h"
#include "game/core/IEventAggregator.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"
#include "game/core/events/CombatEvents.h"
#include "game/core/events/MapEvents.h"

using namespace Engine;

namespace Tovak {

namespace {

// Stands where the enemies and bosses will: walks up to the hero and slaps him.
class PracticeFoe : public Component,
                    public ISpawnable,
                    public IBossController,
                    public ISubscriber<OnSubMapWinConditionReached>,
                    public ISubscriber<OnSubMapExit>
{
public:
    void Describe(Fields& f) override { f("isBoss", isBoss)("damage", damage); }

    void OnCreated() override
    {
        attackable = Find<EnemyAttackable>();
        attackable->OnDeath().Add(this, &PracticeFoe::OnDeath);
    }
    void OnEnabled() override
    {
        auto& events = ServiceProvider::GetService<IEventAggregator>();
        events.Subscribe<OnSubMapWinConditionReached>(this);
        events.Subscribe<OnSubMapExit>(this);
    }
    void OnDisabled() override
    {
        // At shutdown the aggregator may be gone before the foe, so its absence is accepted here,
        // unlike in OnEnabled.
        if (auto* events = ServiceProvider::FindService<IEventAggregator>()) {
            events->Unsubscribe<OnSubMapWinConditionReached>(this);
            events->Unsubscribe<OnSubMapExit>(this);
        }
    }
    void OnUpdate() override
    {
        const SceneObject* hero = ServiceProvider::GetService<IMasterManagerService>().Dazu();
        if (!hero || attackable->IsDead())
            return;
        auto* agent = Find<NavAgent>();
        agent->SetDestination(hero->Position());
        // Counts down out of reach too, so a foe that has walked for a while hits on arrival.
        // After a slap it is 1.5: with frames of 0.5 seconds it goes 1.0, 0.5, 0, and the third
        // frame may hit again.
        rest -= GetWorld().GetTime().Delta();
        const Vec3 way = hero->Position() - GetTransform().Position();
        auto* target = hero->Find<IAttackable>();
        if (rest > 0 || !target || Length(way) > 1.6f)
            return;
        rest = 1.5f;
        target->TakeDamage(damage, Normalized(way), WeaponSubType::UNARMED, attackable->Team());
    }

    SceneObject& Transform() override { return Object(); }
    void Init(std::function<void(ISpawnable&)> Release) override { ReleaseToPool = std::move(Release); }
    void Clear() override { Object().Destroy(); }
    // Going inactive also ends the subscriptions through OnDisabled. The attackable is reset now,
    // so that the next request finds it ready.
    void OnRelease() override
    {
        Object().SetActive(false);
        attackable->_Reset();
    }
    void OnRequested() override { Object().SetActive(true); }
    void OnSpawn() override {}

    void Handler(const void*, const OnSubMapWinConditionReached&) override { Leave(); }
    void Handler(const void*, const OnSubMapExit&) override { Leave(); }

private:
    void OnDeath() { StartRoutine(isBoss ? FallAsBoss() : Fall()); }
    // The kill is counted half a second before the body goes, which leaves it lying there for a
    // moment.
    Routine Fall()
    {
        co_await NextFrame(); // the killing hit ends first
        ServiceProvider::GetService<IInGameManager>().OnEnemyKill(*attackable);
        co_await Seconds(0.5);
        Leave();
    }
    // Blow and kill are reported at once, the death 1.5 seconds later. Unlike Fall this doesn't
    // end in Leave: a boss stays until the sub-map is won or left.
    Routine FallAsBoss()
    {
        ServiceProvider::GetService<IEventAggregator>().Invoke(this, OnBossKillingBlowLandedArgs());
        ServiceProvider::GetService<IInGameManager>().OnBossKill(*attackable);
        co_await Seconds(1.5);
        ServiceProvider::GetService<IEventAggregator>().Invoke(this, OnBossDeathEventArgs());
    }
    // May be asked twice: the kill that fills the quota can bring the win event before Fall gets
    // here. The test for being active keeps a foe that was already put to sleep from being
    // released again. One that was never given a release function stays where it is.
    void Leave()
    {
        if (Object().IsActive() && ReleaseToPool)
            ReleaseToPool(*this);
    }

    bool isBoss = false;
    int damage = 5;
    float rest = 0; // seconds to the next slap
    Ref<EnemyAttackable> attackable;
    std::function<void(ISpawnable&)> ReleaseToPool;
};

const RegisterComponent<PracticeFoe> registration("PracticeFoe");

} // namespace

} // namespace Tovak
