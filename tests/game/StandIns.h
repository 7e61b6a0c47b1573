#pragma once

#include "engine/scene/Event.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/camera/ICameraService.h"
#include "game/core/time/ITimeService.h"
#include "game/items/containers/Container.h"
#include "game/items/containers/IContainerCeremonyService.h"
#include "game/items/data/ItemData.h"
#include "game/items/inventory/Inventory.h"
#include "game/online/notifications/IPhoneNotifcationsService.h"
#include "game/online/notifications/PhoneNotificationData.h"

#include <map>

namespace Tovak::Test {

// Remembers what it was given.
struct Pockets : Inventory
{
    std::vector<std::pair<std::string, int>> given;
    void OnStart() override {}
    void OnDestroyed() override {}
    Slot AddItem(std::shared_ptr<ItemData> itemData, int amount) override
    {
        given.emplace_back(itemData->Name(), amount);
        return nullptr;
    }
};

struct Master : IMasterManagerService
{
    GameMode mode = GameMode::SINGLEPLAYER;
    GameMode CurrentGameMode() const override { return mode; }
    void SetCurrentGameMode(GameMode current) override { mode = current; }
    void SetSpawnParentTransformAsParent(Engine::SceneObject&) override {}
    Engine::SceneObject& GetVirtualCamera() const override { return *hero; }
    Engine::SceneObject* Dazu() const override { return hero.Get(); }
    Engine::Ref<Engine::SceneObject> hero;
};

struct Clock : ITimeService
{
    DateTime now{2026, 5, 1, 12};
    bool IsInited() const override { return true; }
    DateTime GetCurrentTime() const override { return now; }
};

struct Phone : IPhoneNotifcationsService
{
    std::map<int, PhoneNotificationData> scheduled;
    Engine::Event<bool> changed;
    Engine::Event<bool>& OnPermissionChanged() override { return changed; }
    Engine::Event<bool>& OnLocalPermissionChanged() override { return changed; }
    bool HasPermission() const override { return true; }
    bool HasLocalPermission() const override { return true; }
    void ScheduleNotification(const PhoneNotificationData& data) override { scheduled[data.id] = data; }
    void CancelAllNotifications() override { scheduled.clear(); }
    void CancelNotification(int id) override { scheduled.erase(id); }
    bool ChangeLocalNotificationPermission(bool wantedState) override { return wantedState; }
};

struct Ceremony : IContainerCeremonyService
{
    std::vector<std::shared_ptr<Container>> shown;
    void StartCeremony(std::vector<std::shared_ptr<Container>> containers) override { shown = containers; }
};

// Tells only whether the picture is blurred.
struct Camera : ICameraService
{
    bool isBlurred = false;
    Engine::SceneObject* ActiveCamera() const override { return nullptr; }
    void SwitchToLocalCamera(const std::string&) override {}
    void SwitchToMainCamera() override {}
    void RegisterCamera(Engine::SceneObject&, const std::string&) override {}
    void InitCameraTarget(Engine::SceneObject&) override {}
    void ActivateCameraTarget(bool) override {}
    void FollowAs(const CameraConfig&) override {}
    void ActivateCameraBlur(bool active) override { isBlurred = active; }
    void SetCameraDamping(float) override {}
    void PlayImpulse(const Engine::Transform&, float) override {}
    void ToggleActiveCamera(bool) override {}
    void EnableBossMapCameraOffset(bool) override {}
    Engine::Event<Engine::SceneObject&>& OnCameraChanged() override { return changed; }
    Engine::Event<Engine::SceneObject&> changed;
};

} // namespace Tovak::Test
