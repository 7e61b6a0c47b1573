#pragma once

#include "engine/scene/Ref.h"
#include "game/items/containers/IContainerCeremonyService.h"

namespace Engine {
class SceneObject;
class Template;
} // namespace Engine

namespace Tovak {

class ContainerCeremonyController;
class ContainerCeremonyUIController;
class LightTrackable;

// Puts the ceremony's stage in the place of the world, and the world back afterwards.
class ContainerCeremonyService : public IContainerCeremonyService
{
public:
    ContainerCeremonyService(const Engine::Template& ceremonyTemplate,
                             ContainerCeremonyUIController& containerUIController);

    void StartCeremony(std::vector<std::shared_ptr<Container>> containers) override;

private:
    void OnCeremonyTransitionInStarted();
    void Disable();

    Engine::Ref<ContainerCeremonyUIController> containerUIController;
    Engine::Ref<Engine::SceneObject> ceremony; // the stage
    Engine::Ref<ContainerCeremonyController> containerCeremonyController;
    Engine::Ref<LightTrackable> worldLight; // the one that was switched off
    bool isRunning = false;
};

} // namespace Tovak
