/*
 * Keeps breakable props in a map by guid and carries a break from the server to the clients.
 * KillEnvironmentAttackable sends the guid and the direction to all and drops its own entry; on a
 * client Hear passes them to Break, which looks up the prop and kills it. So a guid has to mean
 * the same prop on both sides.
 */
#include "game/multiplayer/arena/NetworkEnvironmentAttackablesManager.h"

#include "engine/log/Log.h"
#include "engine/net/RunnerCall.h"
#include "engine/scene/PerWorld.h"
#include "game/combat/props/EnvironmentAttackable.h"

#include <cmath>

using namespace Engine;

namespace Tovak {

// What travels when a prop breaks.
struct PropKills
{
    struct Kill
    {
        uint32_t guid;
        int32_t killer;
        uint32_t weaponSubType;
        int32_t dirX, dirZ; // thousandths
    };

    // Rounded to the nearest, so 0.5 travels as 500 and -1 as -1000; Hear multiplies by 0.001 to
    // get back.
    static int32_t Thousandths(float value) { return static_cast<int32_t>(std::round(value * 999.99994f)); }

    static void Hear(Runner& runner, const Kill& kill)
    {
        auto* manager = NetworkEnvironmentAttackablesManager::Instance();
        // The range is checked before the cast, which would turn 65537 into 1 and break another
        // prop.
        if (manager && !runner.IsServer() && kill.guid <= UINT16_MAX)
            manager->Break(static_cast<uint16_t>(kill.guid), Vec3(kill.dirX, 0, kill.dirZ) * 0.001f);
    }
};

namespace {

const RegisterComponent<NetworkEnvironmentAttackablesManager>
    registration("NetworkEnvironmentAttackablesManager");
const RunnerCall<PropKills::Kill> RPC_Kill("KillProp", Caller::StateAuthority, PropKills::Hear);

} // namespace

NetworkEnvironmentAttackablesManager* NetworkEnvironmentAttackablesManager::Instance()
{
    return instanceOf<NetworkEnvironmentAttackablesManager>.Get().Get();
}

void NetworkEnvironmentAttackablesManager::OnCreated()
{
    instanceOf<NetworkEnvironmentAttackablesManager>.Set(this);
}

void NetworkEnvironmentAttackablesManager::SetNetworkRunner(Runner& newRunner)
{
    runner = newRunner;
}

bool NetworkEnvironmentAttackablesManager::IsServer() const
{
    return runner && runner->IsServer();
}

bool NetworkEnvironmentAttackablesManager::IsSeen() const
{
    // False just for a server without a player of its own; clients and a playing host count as
    // seen.
    return !IsServer() || runner->LocalPlayer();
}

void NetworkEnvironmentAttackablesManager::Register(EnvironmentAttackable& prop)
{
    // emplace leaves an existing entry as it is, so the cases below decide between a dead
    // reference, which is replaced, and a living prop, which keeps its number.
    const auto [entry, isNew] = attackables.emplace(prop.GUID, prop);
    if (isNew)
        return;
    if (!entry->second) { // of an arena that is gone
        entry->second = prop;
        return;
    }
    Log::Error("Attackable with guid " + std::to_string(prop.GUID) + " exists already! " +
               prop.Object().Name());
    Log::Error("Other one -> " + entry->second->Object().Name());
}

void NetworkEnvironmentAttackablesManager::KillEnvironmentAttackable(uint16_t guid, int killer,
                                                                     WeaponSubType weaponSubType, float dirX,
                                                                     float dirZ)
{
    if (!IsServer())
        return;
    RPC_Kill.ToAll(*runner, {guid, killer, static_cast<uint32_t>(weaponSubType), PropKills::Thousandths(dirX),
                             PropKills::Thousandths(dirZ)});
    attackables.erase(guid);
}

void NetworkEnvironmentAttackablesManager::Break(uint16_t guid, Vec3 direction)
{
    const auto found = attackables.find(guid);
    if (found == attackables.end())
        return;
    // Copied before the entry is erased, and erased before Kill, so that nothing relies on the
    // iterator once the prop's own code runs.
    const Ref<EnvironmentAttackable> prop = found->second;
    attackables.erase(found);
    if (prop)
        prop->Kill(direction);
}

} // namespace Tovak
