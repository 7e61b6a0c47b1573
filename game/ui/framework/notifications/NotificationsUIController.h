#pragma once

#include "engine/scene/Component.h"
#include "engine/text/Localization.h"

#include <cstdint>
#include <vector>

namespace Engine {
class FeedbackSequence;
}

namespace Tovak {

class ButtonWithFeedbacks;
class NotificationUI;

// The feed of toasts in a match. Hiding it only hides them: they come all the same.
class NotificationsUIController : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnEnabled() override;
    void OnStart() override;
    void OnDisabled() override;

    void DisplayNotification(const std::string& label, const std::string& content);
    // Unfinished missions are told of only when they ask for it.
    void DisplayMission(const Engine::LocalizedText& name, uint32_t progress, uint32_t maxProgress,
                        bool showProgress);
    void DisplayCollectable(const Engine::LocalizedText& name);

private:
    void OnActivateButtonHandler();
    void Show(bool shown);
    void HideAll();

    std::vector<Engine::Ref<NotificationUI>> notificationsList; // used in turn
    Engine::Ref<ButtonWithFeedbacks> activateButton;
    Engine::Ref<Engine::FeedbackSequence> showNotificationFeedbacks, hideNotificationFeedbacks;
    size_t lastActiveNotification = 0;
    bool isShowing = true;
};

} // namespace Tovak
