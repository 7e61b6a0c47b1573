#pragma once

#include "game/campaign/companion/DizStateType.h"
#include "game/combat/IAttackable.h"
#include "game/core/IService.h"
#include "game/core/StateMachine.h"
#include "game/items/inventory/InventorySlot.h"

namespace Tovak {

// Names that a later version of the game may need, with the numbers that tools already use.

enum class EffectType // of a second effect with the same id; today it always replaces the first
{
    STACK,
    REPLACE,
    IGNORE
};

enum class BossStateType
{
    IDLE,
    MOVE,
    DEATH,
    ATTACK,
    GET_HIT,
    RUSH
};

enum class HubMenuButtonType
{
    STORE_BUTTON,
    THE_ONE_BUTTON,
    MAIL_BUTTON,
    INVENTORY_BUTTON,
    UPGRADE_BUTTON,
    COLLECTION_BUTTON,
    DAILY_MISSION_BUTTON,
    DAILY_LOGIN_BUTTON,
    FORTUNE_WHEEL_BUTTON,
    PATROL_BUTTON
};

// Whoever can be hurt and is a player's figure.
class ICharacterAttackable : public IAttackable
{
};

class IPlayerInfoService : public IService
{
};

class PlayerInfoService : public IPlayerInfoService
{
public:
    Engine::Ref<Engine::Component> playerInfoUIController;
};

// The states that a machine is to have, apart from the machine.
template <class T> class StateMachineConfig
{
public:
    explicit StateMachineConfig(StateMachine<T>& stateMachine) : stateMachine(stateMachine) {}
    virtual ~StateMachineConfig() = default;
    virtual const typename StateMachine<T>::States& GetStates() const { return states; }

protected:
    typename StateMachine<T>::States states;
    StateMachine<T>& stateMachine;
};

class DizStateMachineConfig : public StateMachineConfig<DizStateType>
{
public:
    using StateMachineConfig::StateMachineConfig;
};

// Sorts an inventory's slots: filled ones before empty ones.
struct WeaponSlotUIComparer
{
    static int Compare(const InventorySlot& x, const InventorySlot& y)
    {
        return static_cast<int>(!x.Item) - static_cast<int>(!y.Item);
    }
};

} // namespace Tovak
