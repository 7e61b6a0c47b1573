#include "game/multiplayer/rules/KillsManager.h"

#include "engine/net/Runner.h"
#include "engine/scene/PerWorld.h"
#include "game/core/ServiceProvider.h"
#include "game/core/stats/IStatsService.h"

namespace Tovak {

using namespace Engine;

namespace {
const RegisterComponent<KillsManager> registration("KillsManager");
} // namespace

KillsManager* KillsManager::Instance()
{
    return instanceOf<KillsManager>.Get().Get();
}

void KillsManager::OnSpawned()
{
    instanceOf<KillsManager>.Set(this);
}

void KillsManager::ReportKill(PlayerRef killer, PlayerRef target, WeaponSubType weaponSubType)
{
    if (!IsSpawned())
        return;
    const KillData kill{killer, target, static_cast<uint8_t>(weaponSubType)};
    if (HasStateAuthority()) {
        killsBuffer.Set(lastIndex++, kill);
        ++killCounts[killer];
    }
    OnKillFUN(kill);
}

int KillsManager::GetPlayerKillCount(PlayerRef killer) const
{
    const auto count = killCounts.find(killer);
    return count == killCounts.end() ? 0 : count->second;
}

void KillsManager::OnRender()
{
    killsBuffer.Replay(localIndex, lastIndex.Get(), [this](uint16_t kill) { Replay(killsBuffer[kill]); });
}

void KillsManager::Replay(const KillData& kill)
{
    if (auto* stats = ServiceProvider::FindService<IStatsService>();
        stats && kill.Target && kill.Killer && kill.Killer == GetRunner().LocalPlayer()) {
        stats->ReportWeaponTypeEnemyKill(kill.WeaponSubType(), 1);
        stats->Report(StatKey::ONLINE_PLAYER_KILLED, 1);
    }
    OnKillRender(kill);
}

} // namespace Tovak
