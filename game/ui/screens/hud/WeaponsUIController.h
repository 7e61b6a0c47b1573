#pragma once

#include "engine/math/Math.h"
#include "engine/scene/Component.h"
#include "game/combat/AttackType.h"
#include "game/ui/screens/hud/IInGameUIService.h"

namespace Engine {
class Image;
class Sprite;
} // namespace Engine

namespace Tovak {

class LiveWeaponRecord;
class WeaponButtonController;

// The buttons of the equipped weapons, and the weapon in hand as the attack stick shows it: fists or a
// weapon, and a ring that fills while it cools down.
class WeaponsUIController : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;

    void Init(Inventory& inventory, const IInGameUIService::WeaponButton& OnWeaponButton,
              const std::vector<std::shared_ptr<EquipedWeaponSlot>>& slots);
    // The ring only knows normal attacks.
    void UpdateWeaponCooldownColor(AttackType attackType, bool isActive);
    void SetWeaponCooldownImageFill(AttackType attackType, float fillPerc);

private:
    void PlaceButtons(const std::vector<std::shared_ptr<EquipedWeaponSlot>>& slots);
    void Follow(LiveWeaponRecord& record);
    void OnWeaponActivated(LiveWeaponRecord& record);
    void OnWeaponDeactivated(LiveWeaponRecord& record);
    void OnCooldownUpdated(float remaining); // seconds
    void OnCooldownFinished();
    void ShowStick(bool isUnarmed);

    std::vector<Engine::Ref<WeaponButtonController>> weaponButtons; // of all slots but the unarmed one
    Engine::Color disabledColor{0.5f, 0.5f, 0.5f, 1};
    std::shared_ptr<Engine::Sprite> emptySprite;
    Engine::Ref<Engine::Image> weaponCooldownImage;
    Engine::Color cooldownActive, cooldownInactive;
    Engine::Ref<Engine::SceneObject> attackJoystickHandle;
    Engine::Ref<Engine::Image> attackJoystickBgImage;
    std::shared_ptr<Engine::Sprite> defaultAttackJoystickBgSprite, fistAttackJoystickBgSprite;

    Engine::Ref<LiveWeaponRecord> activeRecord;
};

} // namespace Tovak
