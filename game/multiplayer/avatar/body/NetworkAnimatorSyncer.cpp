#include "game/multiplayer/avatar/body/NetworkAnimatorSyncer.h"

#include "engine/animation/Animator.h"
#include "game/combat/clips/AnimConstants.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<NetworkAnimatorSyncer> registration("NetworkAnimatorSyncer");

// Calls `play` for each count that is new. A count that went back after a correction takes the peer's with
// it, so that what is written again is also played again.
template <class Play> void CatchUp(uint16_t& played, uint16_t written, Play play)
{
    if (static_cast<int16_t>(written - played) > 0)
        for (uint16_t count = played; count != written; ++count)
            play(count);
    played = written;
}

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
    CatchUp(triggersProccessedCount, triggersCount,
            [this](uint16_t count) { animator->SetTrigger(NameHash(triggers[count].animHash)); });
    CatchUp(comboLastProccessedCount, comboLastCount,
            [this](uint16_t count) { animator->SetInt(AnimConstants::COMBO, comboCounts[count]); });
}

} // namespace Tovak
