#include "game/multiplayer/avatar/body/AttackablesTracker.h"

#include "engine/net/Runner.h"
#include "engine/scene/PerWorld.h"
#include "game/combat/IAttackable.h"
#include "game/multiplayer/avatar/body/IAutoAimTarget.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<AttackablesTracker> registration("AttackablesTracker");
} // namespace

AttackablesTracker* AttackablesTracker::Instance()
{
    if (AttackablesTracker* known = instanceOf<AttackablesTracker>.Get().Get())
        return known;
    Runner* runner = World::Get().Find<Runner>();
    return runner ? &runner->Object().AddComponent<AttackablesTracker>() : nullptr;
}

void AttackablesTracker::OnCreated()
{
    instanceOf<AttackablesTracker>.Set(this);
}

void AttackablesTracker::Register(IAutoAimTarget* target)
{
    if (target)
        autoAimTargetsTable[target->GetGUID()] = target->GetAttackable();
}

void AttackablesTracker::Unregister(const IAutoAimTarget& target)
{
    autoAimTargetsTable[target.GetGUID()] = nullptr;
}

IAttackable* AttackablesTracker::GetAttackableFromGUID(uint8_t guid) const
{
    return guid ? autoAimTargetsTable[guid].Get() : nullptr;
}

} // namespace Tovak
