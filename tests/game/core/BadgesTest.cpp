/*
 * Drives a NotificationService with four notifiers and one handler that counts what it hears.
 * Registering a notifier tells the handlers that list its type, and unregistering tells them
 * again. Consuming a notifier makes it unregister itself, so the test can walk a fetched list
 * while the service's own entries disappear.
 */
#include "game/core/badges/INotificationHandler.h"
#include "game/core/badges/INotifier.h"
#include "game/core/badges/NotificationService.h"

#include <gmock/gmock.h>

using namespace Tovak;
using testing::ElementsAre;

namespace {

struct Waiting : INotifier
{
    Waiting(NotificationService& service, NotificationType type) : service(service), type(type) {}
    NotificationType Type() const override { return type; }
    bool HasNotification() const override { return true; }
    void ConsumeNotification() override { service.UnregisterNotification(*this); }
    NotificationService& service;
    NotificationType type;
};

struct Badge : INotificationHandler
{
    const std::vector<NotificationType>& NotificationTypes() const override { return types; }
    void OnNewNotification(INotifier&) override { ++heard; }
    void OnNotificationRemoved(INotifier&) override { ++removed; }
    // HEROES is left out so that the hero notifier can show that other types go unheard.
    std::vector<NotificationType> types{NotificationType::CONTAINER, NotificationType::STORE};
    int heard = 0, removed = 0;
};

} // namespace

TEST(BadgesTest, HandlersHearOfTheirKindsAndListsMayBeConsumed)
{
    NotificationService service;
    Waiting box(service, NotificationType::CONTAINER), second(service, NotificationType::CONTAINER),
        offer(service, NotificationType::STORE), hero(service, NotificationType::HEROES);
    Badge badge;
    service.RegisterNotification(box);
    service.RegisterHandler(badge);
    EXPECT_EQ(badge.heard, 0);
    // The repeated box is announced but not listed again: heard reaches 3 through box, second and
    // offer, while CONTAINER still holds two entries.
    service.RegisterNotification(box);
    service.RegisterNotification(second);
    service.RegisterNotification(offer);
    service.RegisterNotification(hero);
    EXPECT_EQ(badge.heard, 3);
    using Types = std::vector<NotificationType>;
    EXPECT_THAT(service.GetAllNotifications(NotificationType::CONTAINER), ElementsAre(&box, &second));
    // A type asked for twice is listed twice, so two notifiers give four entries.
    EXPECT_EQ(
        service.GetAllNotifications(Types{NotificationType::CONTAINER, NotificationType::CONTAINER}).size(),
        4u);
    EXPECT_TRUE(service.GetAllNotifications(NotificationType::MAIL).empty());

    for (INotifier* notifier : service.GetAllNotifications(badge.types))
        notifier->ConsumeNotification();
    // Already gone, so removed stays at 3 for box, second and offer.
    box.ConsumeNotification();
    EXPECT_EQ(badge.removed, 3);
    service.UnregisterHandler(badge);
    service.RegisterNotification(offer);
    EXPECT_EQ(badge.heard, 3);
}
