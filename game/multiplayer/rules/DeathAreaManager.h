#pragma once

#include "engine/net/Networked.h"
#include "engine/text/Localization.h"
#include "game/multiplayer/rules/NetworkGamePlayerManager.h"

namespace Tovak {

class NetworkDeathZone;

// Closes the arena zone by zone. Each second, those who still stand in a closed one are hurt.
class DeathAreaManager : public NetworkGamePlayerManager
{
public:
    Engine::Networked<uint8_t> ActiveZoneCount{this, "ActiveZoneCount"}; // only grows

    void InitManager() override {}
    void StartManager() override;
    void StopManager() override { isActive = false; } // the zones go on closing, but hurt nobody

    void OnSpawned() override;
    void OnTick() override;
    void OnRender() override;
    void Describe(Engine::Fields& fields) override;

private:
    void OnTimerExpired();
    void OnTimerUpdated(float remaining);
    void ActivateZones(size_t count);

    float timePerZone = 0;       // seconds
    float damagePercentage = 0;  // of all health, each second: 0.1 is a tenth
    float warningTimeBefore = 0; // seconds
    Engine::LocalizedText warningLocalizedString, lastWarningLocalizedString; // last: the refuge closes, too
    std::vector<Engine::Ref<NetworkDeathZone>> deathZonesOrdered;

    Engine::TickTimer dmgTimer;
    size_t localActiveZone = 0;
    bool isActive = false, hasPlayedWarning = false;
};

} // namespace Tovak
