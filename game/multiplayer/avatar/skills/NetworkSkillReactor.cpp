/*
 * Passes a player's skill uses on to his copies. SetSkillUsed stores the button under CurrentIndex
 * and counts it up; OnTick on a copy replays the presses from processedIndex up to that count
 * through the inventory. Activate turns the replay on only for proxies, so a peer that runs the
 * avatar itself doesn't use a skill twice.
 */
#include "game/multiplayer/avatar/skills/NetworkSkillReactor.h"

#include "engine/log/Log.h"
#include "engine/net/NetworkObject.h"
#include "game/items/inventory/Inventory.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<NetworkSkillReactor> registration("NetworkSkillReactor");

} // namespace

void NetworkSkillReactor::OnSpawned()
{
    inventory = Find<Inventory>();
    processedIndex = CurrentIndex; // who comes late sees no old ones
}

void NetworkSkillReactor::SetSkillUsed(int skillButton)
{
    if (GetNetworkObject().IsSimulated()) // his own phone too, or each use would be corrected
        skillButtonsBuffer.Set(CurrentIndex++, static_cast<uint8_t>(skillButton));
}

void NetworkSkillReactor::OnTick()
{
    if (!isActive || processedIndex == CurrentIndex)
        return;
    const uint16_t current = CurrentIndex;
    Log::Info("PROXY : activating skill " + std::to_string(current) + " / " + std::to_string(processedIndex));
    skillButtonsBuffer.Replay(processedIndex, current, [this](uint16_t press) {
        const int button = skillButtonsBuffer[press];
        Log::Info("Activating skill at index => " + std::to_string(button));
        inventory->ActivateSkill(button, true);
    });
}

} // namespace Tovak
