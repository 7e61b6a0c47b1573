#include "game/ui/framework/notifications/NotificationUI.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "game/ui/framework/Utils.h"

namespace Tovak {

using namespace Engine;

namespace {
const RegisterComponent<NotificationUI> registration("NotificationUI");
}

void NotificationUI::Describe(Fields& fields)
{
    fields("duration", duration)("labelText", labelText)("notificationText", notificationText);
    fields("onPopUpNotificationFeedbacks", onPopUpNotificationFeedbacks);
    fields("onPopOutNotificationFeedbacks", onPopOutNotificationFeedbacks);
}

void NotificationUI::OnUpdate()
{
    if (timer > 0)
        timer -= GetWorld().GetTime().UnscaledDelta();
    if (timer <= 0 && !popingOff.IsRunning())
        popingOff = StartRoutine(
            Utils::TransitionRoutine(onPopOutNotificationFeedbacks, [this] { Object().SetActive(false); }));
}

void NotificationUI::ShowNotification(const std::string& label, const std::string& content)
{
    popingOff.Stop(); // else it would hide the new toast
    for (const Ref<FeedbackSequence>& feedbacks :
         {onPopOutNotificationFeedbacks, onPopUpNotificationFeedbacks})
        if (feedbacks)
            feedbacks->Stop();
    timer = duration;
    Object().SetActive(true);
    labelText->SetText(label);
    notificationText->SetText(content);
    Utils::PlayInRealTime(onPopUpNotificationFeedbacks);
}

} // namespace Tovak
