/*
 * Gives one effect to whomever the content's target assigner finds when the hero walks over the
 * pick-up. The base class shows the pick-up first, then the power-up is announced and counted, and
 * the effect is handed out last.
 */
#include "engine/content/Fields.h"
#include "game/campaign/spawning/SpawnableController.h"
#include "game/campaign/spawning/SpawnableTargetAssigner.h"
#include "game/combat/Effect.h"
#include "game/combat/IEffectsManager.h"
#include "game/core/IEventAggregator.h"
#include "game/core/ServiceProvider.h"
#include "game/core/events/CombatEvents.h"
#include "game/core/stats/IStatsService.h"

using namespace Engine;

namespace Tovak {

namespace {

// A power-up: gives all its targets an effect.
class EffectSpawnableController : public SpawnableController
{
public:
    void Describe(Fields& f) override
    {
        SpawnableController::Describe(f);
        f("effect", effect)("targetAssigner", targetAssigner);
        f.Check(effect != nullptr, "effect", "the name of an Effect");
        f.Check(targetAssigner != nullptr, "targetAssigner", "the name of a target assigner");
    }

protected:
    void OnPickUp() override
    {
        SpawnableController::OnPickUp();
        Service<IEventAggregator>().Invoke(this, OnPowerupPickedEventArgs());
        Service<IStatsService>().Report(StatKey::POWER_UP_PICK, 1);
        // The targets share the one Effect object of this pick-up. Those without an effects
        // manager are passed over, so an empty list still leaves the power-up counted as picked.
        for (const SceneObject* target : targetAssigner->GetTargets())
            if (auto* effects = target->Find<IEffectsManager>())
                effects->AddEffect(effect, 0, 0);
    }

private:
    std::shared_ptr<Effect> effect;
    std::shared_ptr<SpawnableTargetAssignerBase> targetAssigner;
};

const RegisterComponent<EffectSpawnableController> registration("EffectSpawnableController");

} // namespace

} // namespace Tovak
