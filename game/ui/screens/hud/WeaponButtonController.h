#pragma once

#include "engine/math/Math.h"
#include "engine/scene/Component.h"
#include "game/items/WeaponSubType.h"
#include "game/ui/screens/hud/IInGameUIService.h"

namespace Engine {
class FeedbackSequence;
class Image;
class Sprite;
} // namespace Engine

namespace Tovak {

class IBulletManager;
class LiveWeaponRecord;

// Takes one weapon in hand or puts it away, and shows what ammunition there is. Stands on a Button.
class WeaponButtonController : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;

    void Init(Inventory& inventory, std::shared_ptr<EquipedWeaponSlot> slot,
              IInGameUIService::WeaponButton ActivateWeapon, Engine::Color disabledColor,
              WeaponSubType subType, std::shared_ptr<Engine::Sprite> emptySprite);
    void Select(bool playFeedbacks);
    void Deselect(bool playFeedbacks);
    void SetEmpty(std::shared_ptr<Engine::Sprite> emptySprite);
    void SetAvailable(bool available);
    void EnableMagazineImages(bool enable);
    void UpdateMagazineSprite(int count);

    WeaponSubType SubType = WeaponSubType::NONE;

private:
    void Follow(LiveWeaponRecord* next);
    void OnClickHandler();
    void TellIfEmpty();
    void ShowState();
    void OnTotalBulletsUpdated(int total);

    Engine::Ref<Engine::FeedbackSequence> OnSelected, OnDeselected, OnEmpty;
    float selectedScale = 1.15f;
    Engine::Ref<Engine::Image> disc; // behind the picture; an empty place has none
    Engine::Ref<Engine::Image> activeImage, emptyMagazineImage, reloadImage, magazineImage;
    std::vector<std::shared_ptr<Engine::Sprite>> magazineSprites; // by the number of full magazines
    Engine::Color enabledColor;

    Engine::Color disabledColor;
    Engine::Ref<Engine::Image> image;
    IInGameUIService::WeaponButton ActivateWeapon;
    Engine::Ref<LiveWeaponRecord> record;
    Engine::Ref<IBulletManager> bullets; // the record's; those of a match go with its avatars
    std::shared_ptr<EquipedWeaponSlot> slot;
};

} // namespace Tovak
