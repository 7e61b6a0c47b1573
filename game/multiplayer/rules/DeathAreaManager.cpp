#include "game/multiplayer/rules/DeathAreaManager.h"

#include "engine/content/Fields.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/WhileAlive.h"
#include "game/core/ServiceProvider.h"
#include "game/core/time/ITimerService.h"
#include "game/multiplayer/arena/NetworkDeathZone.h"
#include "game/multiplayer/session/Constants.h"
#include "game/multiplayer/session/IMatchScreens.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<DeathAreaManager> registration("DeathAreaManager");

constexpr float DamagePause = 1; // second

ITimerService& Timers()
{
    return Service<ITimerService>();
}

} // namespace

void DeathAreaManager::Describe(Fields& f)
{
    f("timePerZone", timePerZone)("damagePercentage", damagePercentage);
    f("warningTimeBefore", warningTimeBefore)("warningLocalizedString", warningLocalizedString);
    f("lastWarningLocalizedString", lastWarningLocalizedString)("deathZonesOrdered", deathZonesOrdered);
    f.Check(timePerZone > 0, "timePerZone", "more than 0 seconds");
}

void DeathAreaManager::OnSpawned()
{
    for (const auto& zone : deathZonesOrdered)
        zone->Object().SetActive(false);
    Timers().UpdateTimerCallbacks(Constants::DeathZoneTimerHandle,
                                  WhileAlive(*this, &DeathAreaManager::OnTimerExpired),
                                  WhileAlive(*this, &DeathAreaManager::OnTimerUpdated));
}

void DeathAreaManager::StartManager()
{
    dmgTimer = TickTimer::In(DamagePause, Tick());
    Timers().RegisterTimer(Constants::DeathZoneTimerHandle, timePerZone, {}, {});
    isActive = true;
}

void DeathAreaManager::OnTick()
{
    if (!HasStateAuthority() || !isActive || ActiveZoneCount == 0 || !dmgTimer.HasExpired(Tick()))
        return;
    dmgTimer = TickTimer::In(DamagePause, Tick());
    for (const auto& zone : deathZonesOrdered)
        zone->DoDamage(damagePercentage);
}

void DeathAreaManager::OnTimerUpdated(float remaining)
{
    if (hasPlayedWarning || remaining > warningTimeBefore || ActiveZoneCount >= deathZonesOrdered.size())
        return;
    hasPlayedWarning = true;
    const bool isLast = ActiveZoneCount == deathZonesOrdered.size() - 1;
    if (auto* screens = ServiceProvider::FindService<IMatchScreens>())
        screens->ShowMessage((isLast ? lastWarningLocalizedString : warningLocalizedString).Get());
}

void DeathAreaManager::OnTimerExpired()
{
    if (!HasStateAuthority() || ActiveZoneCount >= deathZonesOrdered.size())
        return;
    ++ActiveZoneCount;
    ActivateZones(ActiveZoneCount);
    Timers().RegisterTimer(Constants::DeathZoneTimerHandle, timePerZone, {}, {});
}

void DeathAreaManager::OnRender()
{
    if (!HasStateAuthority() && localActiveZone < ActiveZoneCount)
        ActivateZones(ActiveZoneCount);
}

void DeathAreaManager::ActivateZones(size_t count)
{
    for (size_t i = 0; i < std::min(count, deathZonesOrdered.size()); ++i)
        deathZonesOrdered[i]->Object().SetActive(true);
    hasPlayedWarning = false;
    localActiveZone = count;
}

} // namespace Tovak
