/*
 * Runs a loot box from receipt to opening: one Init sets up a fresh or a saved box, StartTimer
 * begins the wait, and UpdateTimer, gems or a direct call lead to Unlock. Open then rolls the
 * rewards, grants them, saves, and hands the box to the ceremony, which merely shows what was
 * already given. While the wait runs, a phone reminder is kept under an id made from the slot
 * index. Reminder, remaining time and save all derive from the stored start time, so no countdown
 * is kept.
 */
#include "game/items/containers/Container.h"

#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Image.h"
#include "engine/ui/Sprite.h"
#include "engine/visual/Material.h"
#include "game/core/ServiceProvider.h"
#include "game/core/badges/INotificationService.h"
#include "game/core/stats/IStatsService.h"
#include "game/core/time/ITimeService.h"
#include "game/core/wallet/IResourcesService.h"
#include "game/items/containers/IContainerCeremonyService.h"
#include "game/online/ISaveService.h"
#include "game/online/SaveProgress.h"
#include "game/online/notifications/IPhoneNotifcationsService.h"
#include "game/online/notifications/PhoneNotificationData.h"

namespace Tovak {

namespace {

const Engine::RegisterAsset<Container> registration("Container");

// Called once for each box, so opening five together reports 1 five times.
void CountOpening()
{
    Service<IStatsService>().Report(StatKey::CONTAINER_OPENED, 1);
}

} // namespace

Container::~Container()
{
    // Templates never went through Init and have no badge to withdraw.
    if (isInited)
        Discard();
}

void Container::Init(bool unlock)
{
    hasNotification = true;
    Service<INotificationService>().RegisterNotification(*this);
    isUnlocked = unlock;
    hasStarted = false;
    isOpenned = false;
    isInited = true;
}

void Container::Init(const ContainerSave& save)
{
    isInited = true;
    slotIndex = save.slotIndex;
    isUnlocked = save.isUnlocked;
    // A started flag with an invalid date counts as not started, so the whole wait lies ahead
    // again.
    hasStarted = save.hasStarted && save.dateTimeSimple.IsValid();
    startedUnlockDateTime = hasStarted ? DateTime(save.dateTimeSimple) : DateTime();
    hasNotification = save.hasNotification;
    auto& phone = Service<IPhoneNotifcationsService>();
    // Removing before adding keeps a single subscription when this runs more than once.
    phone.OnLocalPermissionChanged().Remove(this, &Container::OnLocalNotificationsPermissionChanged);
    phone.OnLocalPermissionChanged().Add(this, &Container::OnLocalNotificationsPermissionChanged);
    // The event tells of changes, so the first reminder has to be requested by hand.
    OnLocalNotificationsPermissionChanged(true);
    if (!hasNotification)
        Discard();
    // Covers time that passed while the game was closed: a 3-hour box started 5 hours ago has -2
    // hours left. A box saved as unlocked also gets here with zero, and Unlock then drops the
    // subscription made above.
    if (RemainingTime() <= TimeSpan::zero())
        Unlock();
}

void Container::OnEquiped(int slotIndex)
{
    this->slotIndex = slotIndex;
    // A box with HoursToUnlock 0 unlocks here without a timer, since its whole wait is zero.
    if (RemainingTime() <= TimeSpan::zero())
        Unlock();
}

void Container::StartTimer()
{
    // The flag and the start time must be set before the reminder is requested, which gives up on
    // a box that has not started.
    hasStarted = true;
    startedUnlockDateTime = Service<ITimeService>().GetCurrentTime();
    auto& phone = Service<IPhoneNotifcationsService>();
    phone.OnLocalPermissionChanged().Remove(this, &Container::OnLocalNotificationsPermissionChanged);
    phone.OnLocalPermissionChanged().Add(this, &Container::OnLocalNotificationsPermissionChanged);
    OnLocalNotificationsPermissionChanged(true);
    OnTimerStarted();
    Service<ISaveService>().Save();
}

// Tells the phone when the box will be ready. The phone itself drops what the player forbids.
void Container::OnLocalNotificationsPermissionChanged(bool isOn)
{
    if (!isOn || slotIndex == -1 || !hasStarted || isUnlocked || RemainingTime() <= TimeSpan::zero())
        return;
    PhoneNotificationData reminder;
    // Slot 2 gives id 1002. Unlock builds the same id to cancel the reminder.
    reminder.id = notificationsBaseId + slotIndex;
    reminder.title = notificationTitle.Get();
    reminder.message = notificationMessage.Get();
    // The start in Unix seconds plus the wait: 1,000,000 and 3 hours give 1,010,800.
    reminder.timeUTF = std::chrono::sys_seconds(std::chrono::seconds(startedUnlockDateTime.UnixSeconds()) +
                                                std::chrono::hours(HoursToUnlock));
    Service<IPhoneNotifcationsService>().ScheduleNotification(reminder);
}

void Container::UpdateTimer()
{
    if (isUnlocked || !hasStarted)
        return;
    const DateTime now = Service<ITimeService>().GetCurrentTime();
    // Without this, a 3-hour box started at 10:00 would show 4 hours left once the clock says
    // 09:00. Moving the start to 09:00 limits it to 3.
    startedUnlockDateTime = std::min(startedUnlockDateTime, now); // the clock may have been put back
    const TimeSpan remaining = RemainingTime();
    OnTimerUpdated(remaining);
    if (remaining <= TimeSpan::zero())
        Unlock();
}

// Goes below zero once the time has passed, so callers compare with <= zero. Unlocked gives zero,
// and not started gives the whole wait.
TimeSpan Container::RemainingTime() const
{
    if (isUnlocked)
        return TimeSpan::zero();
    const TimeSpan whole = std::chrono::hours(HoursToUnlock);
    if (!hasStarted)
        return whole;
    return whole - (Service<ITimeService>().GetCurrentTime() - startedUnlockDateTime);
}

bool Container::TryUnlockWithGems()
{
    // Succeeds without taking gems.
    if (isUnlocked) // its time ran out while the player was asked
        return true;
    if (!Service<IResourcesService>().TryPayWithGems(GemsToUnlock))
        return false;
    // Unlocked before saving, so the save holds the payment and its result together.
    Unlock();
    SaveProgress();
    return true;
}

void Container::Unlock()
{
    auto& phone = Service<IPhoneNotifcationsService>();
    // A box in no slot has no reminder, because scheduling refuses -1 too.
    if (slotIndex != -1)
        phone.CancelNotification(notificationsBaseId + slotIndex);
    phone.OnLocalPermissionChanged().Remove(this, &Container::OnLocalNotificationsPermissionChanged);
    // Set before the events, so a listener that asks for RemainingTime already gets zero.
    isUnlocked = true;
    OnTimerUpdated(TimeSpan::zero());
    OnUnlocked();
}

void Container::Open(bool noCeremony, bool noSave)
{
    // The exchange is reached only when unlocked, so trying a locked box does not mark it as
    // opened. A second call returns before anything is granted again.
    if (!isUnlocked || std::exchange(isOpenned, true))
        return;
    // Requires that a shared_ptr owns the box; otherwise shared_from_this throws.
    const std::shared_ptr<Container> itself = shared_from_this(); // the slot lets go of it
    SetRewards();
    GrantRewards();
    OnOpenned();
    CountOpening();
    // Saving comes after the grant and OnOpenned, so it includes the rewards and whatever the
    // listeners changed.
    if (!noSave)
        SaveProgress();
    if (!noCeremony)
        Service<IContainerCeremonyService>().StartCeremony({itself});
}

void Container::OpenMultiple(int count)
{
    if (!isUnlocked)
        return;
    std::vector<std::shared_ptr<Container>> boxes{shared_from_this()};
    // A count of 3 adds two copies to this box; 1 or less adds none.
    while (static_cast<int>(boxes.size()) < count) {
        boxes.push_back(Engine::CopyOf(*this));
        boxes.back()->Init(true);
    }
    for (const auto& box : boxes) {
        CountOpening();
        box->SetRewards();
        box->GrantRewards();
    }
    // One save covers the whole batch, before the ceremony begins.
    Service<ISaveService>().Save();
    Service<IContainerCeremonyService>().StartCeremony(std::move(boxes));
}

void Container::Discard()
{
    // Looks the service up by pointer and does without it if there is none, since the destructor
    // also comes this way.
    if (auto* badges = ServiceProvider::FindService<INotificationService>())
        badges->UnregisterNotification(*this);
}

void Container::ConsumeNotification()
{
    // The cleared flag goes into the save, so the badge stays gone after loading.
    hasNotification = false;
    Discard();
}

ContainerSave Container::GetSaveData() const
{
    ContainerSave save;
    // Quality and type are stored as numbers, RARE as 1 for example, so reordering the enumerators
    // would change what existing saves mean.
    save.quality = static_cast<int>(Quality);
    save.slotIndex = slotIndex;
    save.isUnlocked = isUnlocked;
    save.hasStarted = hasStarted;
    save.containerType = static_cast<int>(ContainerType);
    save.dateTimeSimple = startedUnlockDateTime;
    save.hasNotification = hasNotification;
    return save;
}

Engine::SceneObject& Container::GetSwirldObject() const
{
    Engine::SceneObject& swirl = SwirlObject->Instantiate();
    // The template must have an Image in it, as the result of the search is used directly.
    swirl.FindInChildren<Engine::Image>()->SetSprite(GlowSprite);
    return swirl;
}

void Container::Describe(Engine::Fields& f)
{
    f("ContainerType", ContainerType)("Quality", Quality)("ContainerName", ContainerName)("Drops", Drops);
    f("GemsToUnlock", GemsToUnlock)("HoursToUnlock", HoursToUnlock)("CanUnlockWithAd", CanUnlockWithAd);
    f("Sprite", Sprite)("PopUpSprite", PopUpSprite)("GlowSprite", GlowSprite)("SwirlObject", SwirlObject);
    f("RarityMaterial", RarityMaterial)("itemRewards", itemRewards);
    f("notificationTitle", notificationTitle)("notificationMessage", notificationMessage);
    f.Check(GemsToUnlock >= 0, "GemsToUnlock", "0 gems or more");
    f.Check(HoursToUnlock >= 0, "HoursToUnlock", "0 hours or more");
}

void ContainerSave::Describe(Engine::Fields& f)
{
    f("quality", quality)("slotIndex", slotIndex)("isUnlocked", isUnlocked)("hasStarted", hasStarted);
    f("containerType", containerType)("dateTimeSimple", dateTimeSimple)("hasNotification", hasNotification);
}

} // namespace Tovak
