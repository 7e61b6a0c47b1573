#pragma once

#include "engine/scene/Event.h"
#include "game/core/IService.h"
#include "game/core/stats/StatKey.h"

#include <cstdint>

namespace Tovak {

enum class WeaponSubType;

// The player's lifetime counters. Gameplay reports here; missions, collectables and the season
// pass listen.
class IStatsService : public IService
{
public:
    using Changed = Engine::Event<StatKey, uint32_t>;

    virtual void ResetAllStats() = 0;
    // Dropped before the combat tutorial is passed, unless forced.
    virtual void Report(StatKey key, uint32_t count, bool force = false) = 0;
    virtual void ReportWeaponTypeEnemyKill(WeaponSubType weaponType, uint32_t count) = 0;
    virtual void ReportWeaponTypeBossKill(WeaponSubType weaponType, uint32_t count) = 0;
    virtual void ReportWeaponTypeOnlineKill(WeaponSubType weaponType, uint32_t count) = 0;
    virtual uint32_t GetCount(StatKey key) const = 0;

    // `handler` is a method of the subscriber, called with the key and the new total.
    template <class Subscriber, class Handler>
    void SubscribeToStatTotalChanged(StatKey key, Subscriber* subscriber, Handler handler)
    {
        if (Changed* event = TotalChanged(key, true))
            event->Add(subscriber, handler);
    }
    // The same with the value that was reported.
    template <class Subscriber, class Handler>
    void SubscribeToStatChangedWithChangedValue(StatKey key, Subscriber* subscriber, Handler handler)
    {
        if (Changed* event = ValueChanged(key, true))
            event->Add(subscriber, handler);
    }
    // Takes the handler out of both.
    template <class Subscriber, class Handler>
    void UnsubscribeToStatChanged(StatKey key, Subscriber* subscriber, Handler handler)
    {
        if (Changed* event = TotalChanged(key, false))
            event->Remove(subscriber, handler);
        if (Changed* event = ValueChanged(key, false))
            event->Remove(subscriber, handler);
    }

protected:
    // None for no key, and for an unknown one unless it is to be made.
    virtual Changed* TotalChanged(StatKey key, bool make) = 0;
    virtual Changed* ValueChanged(StatKey key, bool make) = 0;
};

} // namespace Tovak
