#pragma once

#include "engine/scene/Component.h"
#include "engine/text/Localization.h"
#include "game/core/time/DateTime.h"

namespace Engine {
class Button;
class Image;
class Label;
} // namespace Engine

namespace Tovak {

class Container;
class ContainerSlot;
class NotificationIconUI;

// One of the player's slots for boxes: what is in it, and how long it still takes.
class ContainerSlotUI : public Engine::Component
{
public:
    void OnCreated() override;
    void OnEnabled() override;
    void Describe(Engine::Fields& fields) override;

    void Init(std::shared_ptr<ContainerSlot> slot, int index);
    void EnableNotification(bool state);

private:
    void OnSlotButtonHandler();
    void OnContainerEquiped(std::shared_ptr<Container> container);
    void OnContainerRemoved();
    void OnTimerUpdated(TimeSpan remainingTime);
    void OnContainerUnlocked();
    void OnTimerStarted();
    void ShowState();
    void ShowEmpty();
    void Follow(std::shared_ptr<Container> container); // or none

    Engine::Ref<Engine::Image> containerImage;
    Engine::Ref<Engine::Label> timerText;
    Engine::Ref<Engine::SceneObject> emptySlotText, readyMark; // the second may be none
    Engine::Ref<Engine::Button> slotButton;
    Engine::Ref<NotificationIconUI> notificationIcon;
    Engine::LocalizedText timerLocalizedString, openLocalizedString, startLocalizedString;

    std::shared_ptr<ContainerSlot> TargetSlot;
    std::shared_ptr<Container> shown; // whose events it hears
    int index = -1;
};

} // namespace Tovak
