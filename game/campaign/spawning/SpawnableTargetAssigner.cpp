/*
 * Answers whom an effect or a magazine is meant for at the moment of asking. The assigners hold no
 * state: each call looks up the hero or the trackers anew and returns plain pointers, so a list
 * should be used at once and not kept. An empty list is a normal answer.
 */
#include "game/campaign/spawning/SpawnableTargetAssigner.h"

#include "game/combat/IAttackable.h"
#include "game/combat/targets/DizAttackable.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ITracker.h"
#include "game/core/ServiceProvider.h"

namespace Tovak {

namespace {

using Targets = SpawnableTargetAssignerBase::Targets;

const Engine::RegisterAsset<DazuTargetAssigner> heroAsTarget("DazuTargetAssigner");
const Engine::RegisterAsset<DizTargetAssigner> dog("DizTargetAssigner");
const Engine::RegisterAsset<DizAndDazuTargetAssigner> both("DizAndDazuTargetAssigner");
const Engine::RegisterAsset<EnemiesTargetAssigner> enemies("EnemiesTargetAssigner");

void AddHero(Targets& targets)
{
    if (Engine::SceneObject* dazu = Service<IMasterManagerService>().Dazu())
        targets.push_back(dazu);
}

void AddDog(Targets& targets)
{
    // Adds one dog at most, even if the tracker knows several.
    if (const DizAttackable* diz = Service<ITracker<DizAttackable>>().GetRandom())
        targets.push_back(&diz->Object());
}

} // namespace

Targets DazuTargetAssigner::GetTargets() const
{
    Targets targets;
    AddHero(targets);
    return targets;
}

Targets DizTargetAssigner::GetTargets() const
{
    Targets targets;
    AddDog(targets);
    return targets;
}

Targets DizAndDazuTargetAssigner::GetTargets() const
{
    Targets targets;
    // The dog comes first, so a caller that reads only the first entry gets the hero just when
    // there is no dog.
    AddDog(targets);
    AddHero(targets);
    return targets;
}

Targets EnemiesTargetAssigner::GetTargets() const
{
    Targets targets;
    for (const IAttackable* enemy : Service<ITracker<IAttackable>>().GetAll())
        targets.push_back(&enemy->transform());
    return targets;
}

} // namespace Tovak
