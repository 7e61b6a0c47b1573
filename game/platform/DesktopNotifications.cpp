/*
 * Keeps scheduled notifications in a map by id and shows them when they fall due. The first Send
 * creates a persistent watch component, which calls Deliver about once a second with the time and
 * the focus of the game. Deliver shows what is due, then moves repeating entries on and removes
 * the others. Permission is checked at delivery, not at scheduling.
 */
#include "game/platform/DesktopNotifications.h"

#include "engine/log/Log.h"
#include "engine/scene/World.h"
#include "game/platform/Launch.h"

namespace Platform {

using namespace Engine;

namespace {

class NotificationWatch : public Component
{
public:
    explicit NotificationWatch(DesktopNotifications& notifications) : notifications_(notifications) {}
    void OnStart() override { StartRoutine(Look()); }
    void OnApplicationFocus(bool focused) override { isFocused_ = focused; }

private:
    Routine Look()
    {
        while (true) {
            const auto now = std::chrono::system_clock::now();
            notifications_.Deliver(std::chrono::floor<std::chrono::seconds>(now), isFocused_);
            co_await RealSeconds(1);
        }
    }
    // Stays valid because the destructor of DesktopNotifications destroys the watch's object.
    DesktopNotifications& notifications_;
    bool isFocused_ = true;
};

// Notification services read the text as markup.
std::string Plain(const std::string& text)
{
    std::string plain;
    // One pass over the source, so the ampersands of inserted entities aren't escaped again.
    for (const char letter : text)
        plain += letter == '&'   ? "&amp;"
                 : letter == '<' ? "&lt;"
                 : letter == '>' ? "&gt;"
                                 : std::string(1, letter);
    return plain;
}

} // namespace

DesktopNotifications::~DesktopNotifications()
{
    // Null when nothing was ever scheduled.
    if (watch_)
        watch_->Object().Destroy();
}

void DesktopNotifications::Watch()
{
    if (!watch_)
        watch_ =
            World::Get().PersistentScene().AddObject("Notifications").AddComponent<NotificationWatch>(*this);
}

int DesktopNotifications::Send(const Notification& notification, const std::string&, int id)
{
    // The map is sorted, so its last key is the highest: after 3 and 7 comes 8. With negative ids
    // alone the choice is 1.
    if (id == 0)
        id = scheduled_.empty() ? 1 : std::max(1, scheduled_.rbegin()->first + 1);
    // An id already in use gets its notification replaced.
    scheduled_[id] = notification;
    Watch();
    return id;
}

NotificationStatus DesktopNotifications::StatusOf(int id) const
{
    // Delivered is not reported: a notification without repetition is Unknown once it was due.
    return scheduled_.contains(id) ? NotificationStatus::Scheduled : NotificationStatus::Unknown;
}

void DesktopNotifications::Update(int id, const Notification& notification, const std::string&)
{
    // An unknown id is ignored, so a late update can't bring back what was canceled or delivered.
    if (scheduled_.contains(id))
        scheduled_[id] = notification;
}

void DesktopNotifications::Cancel(int id)
{
    scheduled_.erase(id);
}

void DesktopNotifications::CancelAll()
{
    scheduled_.clear();
}

void DesktopNotifications::RequestPermission(std::function<void(PermissionReply)> answer)
{
    // Settled now: a change of permission before the answer arrives doesn't alter it.
    const auto reply = isPermitted_ ? PermissionReply::Granted : PermissionReply::Denied;
    World::Get().Post([answer = std::move(answer), reply] { answer(reply); });
}

void DesktopNotifications::OpenSettings()
{
    Log::Info("Notifications are allowed or silenced in the settings of the desktop");
}

void DesktopNotifications::Deliver(std::chrono::sys_seconds now, bool inForeground)
{
    for (auto entry = scheduled_.begin(); entry != scheduled_.end();) {
        Notification& notification = entry->second;
        if (notification.fireTime > now) {
            ++entry;
            continue;
        }
        // What may not be shown is still moved on or removed below, so it won't pop up later.
        if (isPermitted_ && (!inForeground || notification.showInForeground)) {
            Log::Info("Notification: " + notification.title);
            // The double dash ends the options, so a title that begins with a dash remains text.
            if (!headless_ && HasDesktop())
                Launch(
                    {"notify-send", "--app-name=Tovak", "--", notification.title, Plain(notification.text)});
        }
        const auto interval = notification.repeatInterval.value_or(std::chrono::seconds(0));
        if (interval.count() > 0) {
            // Missed repetitions are skipped, not made up for: due at 10:00 and hourly, an entry
            // seen at 12:30 is shown once and moves to 13:00. An interval of zero would loop
            // forever, hence the check above.
            while (notification.fireTime <= now)
                notification.fireTime += interval;
            ++entry;
        } else
            entry = scheduled_.erase(entry);
    }
}

} // namespace Platform
