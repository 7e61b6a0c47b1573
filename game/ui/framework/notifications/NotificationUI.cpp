#include "game/ui/framework/notifications/NotificationUI.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/scene/World.h"
#include "engine/ui/Label.h"

namespace Tovak {

using namespace Engine;

namespace {
const RegisterComponent<NotificationUI> registration("NotificationUI");
}

void NotificationUI::Describe(Fields& fields)
{
    fields("duration", duration)("labelText", labelText)("notificationText", notificationText);
    fields("onPopUpNotificationFeedbacks", transition.inFeedbacks);
    fields("onPopOutNotificationFeedbacks", transition.outFeedbacks);
}

void NotificationUI::OnUpdate()
{
    if (timer > 0)
        timer -= GetWorld().GetTime().UnscaledDelta();
    if (timer <= 0)
        transition.Close();
}

void NotificationUI::ShowNotification(const std::string& label, const std::string& content)
{
    timer = duration;
    labelText->SetText(label);
    notificationText->SetText(content);
    transition.Open();
}

} // namespace Tovak
