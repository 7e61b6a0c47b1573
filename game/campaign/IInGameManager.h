#pragma once

#include "engine/scene/Event.h"
#include "game/core/IService.h"
#include "game/items/data/IntRange.h"

namespace Tovak {

class IDollarDropDisplay;
class IItemDropDisplay;

// Keeps the books of a running campaign level: kills, drops, power-ups.
class IInGameManager : public IService
{
public:
    virtual int GetPowerUpsCollected() const = 0;
    virtual int GetKillsCount() const = 0; // in this sub-map, of those that it needs
    virtual bool HasUsedRestore() const = 0; // in this level
    virtual void SetHasUsedRestore(bool used) = 0;
    virtual void OnEnemyKill(IItemDropDisplay& deadEnemy) = 0; // by the player's side
    virtual void OnBossKill(IItemDropDisplay& deadBoss) = 0;
    virtual void OnEnvironmentKill(IDollarDropDisplay& deadEnvironment) = 0;
    // Dollars in destroyed props, and how often.
    virtual void SetEnvironmentDrop(IntRange dropValueRange, float dropRate, bool shouldDrop) = 0;
    virtual void OnEnemyKillItSelf() = 0; // counts, but drops nothing
    // The kills of this sub-map and how many it needs.
    virtual Engine::Event<int, int>& OnEnemyKillCountUpdated() = 0;
};

} // namespace Tovak
