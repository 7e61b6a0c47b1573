#pragma once

#include "engine/scene/Component.h"

#include <cstdint>
#include <vector>

namespace Engine {
class FeedbackSequence;
}

namespace Tovak {

class ButtonWithFeedbacks;
class Collectable;
class MissionData;
class NotificationUI;

// The feed of toasts in a fight: what missions and trophies have come to. Hiding it only hides them:
// they come all the same.
class NotificationsUIController : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnEnabled() override;
    void OnStart() override;
    void OnDisabled() override;

    void DisplayNotification(const std::string& label, const std::string& content);

private:
    void Subscribe();
    void Unsubscribe();
    void OnDailyMissionProgress(MissionData& mission, uint32_t currentProgress, uint32_t maxProgress);
    void OnDailyMissionsReset();
    void OnCollectableCompleted(Collectable& collectable);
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
