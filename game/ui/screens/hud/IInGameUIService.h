/*
 * The interface through which gameplay drives the fight's screen: values, visibility and messages
 * go in, and button presses come back through the callbacks given to the Init methods. Nearly all
 * calls push state, so callers needn't know the widgets behind them.
 */
#pragma once

#include "game/core/GameMode.h"
#include "game/core/IService.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace Engine {
class SceneObject;
}

namespace Tovak {

class EquipedSkillSlot;
class EquipedWeaponSlot;
class IAttackable;
class IUIScreenController;
class Inventory;

// The screen of a fight. Gameplay pushes all that it shows.
class IInGameUIService : public IService
{
public:
    // FightPause compares this object's address with the tracker's current screen, so it has to be
    // the same object the tracker holds.
    virtual IUIScreenController& GetController() = 0;
    virtual float Enable(bool value) = 0; // the transition's seconds

    virtual void UpdateTimer(float time, bool playFeedbacks) = 0;
    virtual void UpdateCountdownTxt(int value, bool playFeedbacks) = 0; // 0 is the start, less is nothing
    // Three flags of one type in a row: swapped arguments compile without a warning, so mind the
    // order.
    virtual void EnableCountdownTxt(bool value, bool setEmpty, bool useDarkBG) = 0;
    virtual void EnableJoysticUI(bool value) = 0;
    virtual void EnableSettingsButton(bool value) = 0;
    // The bullet bar calls this at the start of each reload, with text that is already localized.
    virtual void DisplayBottomPopup(const std::string& displayContent) = 0;
    virtual void UpdateDollars(int64_t points, bool playFeedbacks) = 0;
    virtual void UpdateGems(int64_t gems, bool playFeedbacks) = 0;
    virtual void UpdateSubMapProgressBar(int current, int total, bool playFeedbacks) = 0;
    virtual void InitProgressBar(int subMapsCount) = 0;
    // Carries no total, unlike UpdateSubMapProgressBar; the count comes from InitProgressBar,
    // which therefore goes first.
    virtual void UpdateProgressBar(int currentSubMap) = 0;
    virtual Engine::SceneObject& GetJoystic() = 0;

    using WeaponButton = std::function<bool(EquipedWeaponSlot& slot)>;
    using SkillButton = std::function<void(int slotIndex)>;
    using SkillGate = std::function<bool(int slotIndex)>;
    // The weapon callback gets the slot itself and answers with a bool. Skills are named by index,
    // and there the separate gate gives the answer.
    virtual void InitWeaponButtons(Inventory& inventory, WeaponButton OnWeaponButton,
                                   const std::vector<std::shared_ptr<EquipedWeaponSlot>>& slots) = 0;
    virtual void InitSkillButtons(SkillButton OnSkillButton, SkillGate CanActivateSkill,
                                  const std::vector<std::shared_ptr<EquipedSkillSlot>>& slots) = 0;

    virtual void InitInGameUI(GameMode gameMode, bool isBoss, bool isTutorial) = 0;
    virtual void EnableTimerUI(bool enable) = 0;
    virtual void EnablePlayerHealthBar(bool state) = 0;
    virtual void EnableMovementJoystick(bool state) = 0;
    virtual void EnableAttackJoystick(bool state) = 0;
    virtual void EnableWeaponsUI(bool state) = 0;
    virtual void EnableSkillsUI(bool state) = 0;
    virtual void LinkHealthBar(IAttackable& attackable) = 0;
    // Takes no target: the method's name picks the bar, and the boss has its own pair.
    virtual void UnlinkHealthBar() = 0;
    virtual void LinkBossHealthBar(IAttackable& attackable) = 0;
    virtual void UnlinkBossHealthBar() = 0;
    virtual void ShowMPPoints(bool show) = 0;
    virtual void UpdateMPCounters(uint16_t points, bool isOurTeam) = 0;
    virtual void ShowMessage(const std::string& message) = 0;
};

} // namespace Tovak
