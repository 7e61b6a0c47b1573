#pragma once

#include "engine/text/Localization.h"
#include "engine/ui/PointerEvent.h"
#include "game/core/badges/INotificationHandler.h"
#include "game/items/inventory/InventorySlot.h"
#include "game/ui/screens/inventory/BaseWeaponSlotUI.h"
#include "game/ui/screens/inventory/SlotContext.h"

namespace Engine {
class Label;
class Slider;
} // namespace Engine

namespace Tovak {

class AvailabilityManager;
class LevelledItem;
class NotificationIconUI;

// A widget that shows an entry of the inventory, whatever kind of item is in it. A tap tells about the
// item, holding still lifts it, and a quick move scrolls.
class WeaponSlotUI : public BaseWeaponSlotUI,
                     public INotificationHandler,
                     public Engine::PointerDownHandler,
                     public Engine::PointerUpHandler,
                     public Engine::PotentialDragHandler,
                     public Engine::BeginDragHandler,
                     public Engine::DragHandler,
                     public Engine::EndDragHandler,
                     public Engine::ScrollHandler
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;

    // Refresh it afterwards.
    virtual void Init(std::shared_ptr<InventorySlot> targetSlot, SlotContext context);
    void AssignTargetSlot(std::shared_ptr<InventorySlot> targetSlot); // or none
    virtual void Refresh();                                           // draws the entry anew
    virtual bool IsEquippedSlotUI() const { return false; }

    const std::shared_ptr<InventorySlot>& TargetSlot() const { return targetSlot; } // or none
    std::shared_ptr<Item> ShownItem() const { return targetSlot ? targetSlot->Item : nullptr; }
    bool IsEquipped() const { return isEquipped; }
    void SetEquipped(bool equipped);
    void SetShowEquipButtons(bool show) { showEquipButtons = show; }
    bool IsStarred() const { return starred; }
    void ToggleStar();

    // The widget whose item this finger carries, or none.
    static WeaponSlotUI* LiftedBy(const Engine::PointerEvent& event);

    const std::vector<NotificationType>& NotificationTypes() const override;
    void OnNewNotification(INotifier& notifier) override;
    void OnNotificationRemoved(INotifier& notifier) override;

    void OnPointerDown(Engine::PointerEvent& event) override;
    void OnPointerUp(Engine::PointerEvent& event) override;
    void OnPotentialDrag(Engine::PointerEvent& event) override;
    void OnBeginDrag(Engine::PointerEvent& event) override;
    void OnDrag(Engine::PointerEvent& event) override;
    void OnEndDrag(Engine::PointerEvent& event) override;
    void OnScroll(Engine::PointerEvent& event) override;

protected:
    virtual void ShowInfo(); // the tap's answer
    void ShowAvailable(bool available);
    float DraggedWay(const Engine::PointerEvent& event) const;

    std::shared_ptr<InventorySlot> targetSlot;
    SlotContext context;
    Engine::Ref<Engine::Image> slotFrameImage; // tells the quality
    bool isEquipped = false;
    bool starred = false;
    bool showEquipButtons = true;
    bool hasLifted = false; // in the latest gesture, until the next

private:
    void ShowItem(const Item& item);
    void ShowEmpty();
    void ShowLevel(const LevelledItem& item);
    void ShowPicture(std::shared_ptr<Engine::Sprite> picture, std::shared_ptr<Engine::Sprite> frame);
    bool FitsHero(const Item& item) const;
    InventorySlot* OwnedEntry() const;
    bool CanBeTouched() const;
    Engine::Routine PointerPressedRoutine(std::shared_ptr<Engine::PointerEvent> finger);
    void PutDown();

    Engine::Ref<Engine::SceneObject> infoParent, equippedFrame;
    Engine::Ref<Engine::Slider> levelProgressionSlider;
    Engine::Ref<Engine::Label> quantityLevelProgressionText, levelText, nameText;
    Engine::Ref<Engine::Image> graySlotImage; // in the picture's place while it is lifted
    Engine::Ref<Engine::Image> categoryIconImage;
    std::shared_ptr<Engine::Sprite> emptyFrameSprite;
    Engine::Ref<NotificationIconUI> notificationIconUI;
    Engine::Ref<AvailabilityManager> availabilityManager;
    Engine::LocalizedText localizedLevelText, maxLocalizedString;
    float dragTimeThreshold = 0.12f;  // seconds
    float dragDistanceThreshold = 75; // pixels

    bool isNotInteractable = false;
    bool isDrag = false;   // the item is lifted
    bool isScroll = false; // the gesture belongs to the scroll view
    Engine::Vec2 dragStartPosition{0};
    Engine::RoutineHandle pointerPressedCoroutine;
};

} // namespace Tovak
