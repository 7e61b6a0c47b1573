/*
 * Swaps the world for the ceremony's stage and back, and runs one ceremony at a time.
 * StartCeremony prepares the screen with two callbacks and navigates to it: one switches the world
 * off as the transition begins, the other, Disable, restores it. Boxes that arrive in between join
 * the running screen, and those still queued at the end start a new ceremony.
 */
#include "game/items/containers/ContainerCeremonyService.h"

#include "engine/content/Template.h"
#include "engine/scene/SceneObject.h"
#include "game/campaign/markers/LightTrackable.h"
#include "game/core/ITracker.h"
#include "game/core/ServiceProvider.h"
#include "game/core/camera/ICameraService.h"
#include "game/items/containers/ContainerCeremonyController.h"
#include "game/ui/framework/navigator/ScreensActivityTracker.h"
#include "game/ui/screens/containers/ContainerCeremonyUIController.h"

namespace Tovak {

ContainerCeremonyService::ContainerCeremonyService(const Engine::Template& ceremonyTemplate,
                                                   ContainerCeremonyUIController& containerUIController)
    : containerUIController(containerUIController)
{
    // Made once, inactive, and reused for each ceremony.
    ceremony =
        ceremonyTemplate.Instantiate(nullptr, [](Engine::SceneObject& made) { made.SetActive(false); });
    containerCeremonyController = ceremony->FindInChildren<ContainerCeremonyController>();
}

void ContainerCeremonyService::StartCeremony(std::vector<std::shared_ptr<Container>> containers)
{
    // Sets the flag and reads its old value in one step; true means the screen is already in use.
    if (std::exchange(isRunning, true)) {
        containerUIController->AddContainers(std::move(containers));
        return;
    }
    // The screen needs its boxes and callbacks before MoveForward shows it.
    containerUIController->Init(
        std::move(containers), [this] { Disable(); }, *containerCeremonyController,
        [this] { OnCeremonyTransitionInStarted(); });
    ScreensActivityTracker::Instance()->MoveForward(
        {.targetScreen = *containerUIController, .playCircleIn = true, .playCircleOut = true});
    containerCeremonyController->Enable(true);
}

void ContainerCeremonyService::OnCeremonyTransitionInStarted()
{
    ceremony->SetActive(true);
    Service<ICameraService>().ToggleActiveCamera(false);
    // Remembered so that Disable switches on the same light; there may be none.
    worldLight = Service<ITracker<LightTrackable>>().GetRandom();
    if (worldLight)
        worldLight->Enable(false);
}

void ContainerCeremonyService::Disable()
{
    ceremony->SetActive(false);
    if (worldLight)
        worldLight->Enable(true);
    Service<ICameraService>().ToggleActiveCamera(true);
    containerCeremonyController->Enable(false);
    // Must be cleared before the queue is taken, or StartCeremony would put the late boxes back in
    // the queue instead of showing them.
    isRunning = false;
    if (auto late = containerUIController->TakeQueued(); !late.empty()) // opened while the screen was leaving
        StartCeremony(std::move(late));
}

} // namespace Tovak
