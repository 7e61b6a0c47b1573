#include "game/multiplayer/avatar/body/NetworkAnimatorSyncer.h"

#include "engine/animation/Animator.h"
#include "game/combat/clips/AnimConstants.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<NetworkAnimatorSyncer> registration("NetworkAnimatorSyncer");

} // namespace

void NetworkAnimatorSyncer::OnSpawned()
{
    animator = FindInChildren<Animator>();
    triggersProccessedCount = triggersCount; // who comes late sees no old ones
    comboLastProccessedCount = comboLastCount;
}

void NetworkAnimatorSyncer::SetTrigger(NameHash hash)
{
    if (!IsProxy())
        triggers.Set(triggersCount++, {hash.value});
}

void NetworkAnimatorSyncer::SetComboCount(int comboCount)
{
    if (!IsProxy())
        comboCounts.Set(comboLastCount++, static_cast<uint8_t>(comboCount));
}

void NetworkAnimatorSyncer::OnRender()
{
    if (!animator)
        return;
    triggers.Replay(triggersProccessedCount, triggersCount.Get(),
                    [this](uint16_t count) { animator->SetTrigger(NameHash(triggers[count].animHash)); });
    comboCounts.Replay(comboLastProccessedCount, comboLastCount.Get(), [this](uint16_t count) {
        animator->SetInt(AnimConstants::COMBO, comboCounts[count]);
    });
}

} // namespace Tovak
