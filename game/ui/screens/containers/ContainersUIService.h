/*
 * Keeps references to two pop-ups made elsewhere and hands them out through IContainersUIService,
 * so that a caller needs to know only the interfaces.
 */
#pragma once

#include "engine/scene/Ref.h"
#include "game/ui/screens/containers/IContainersUIService.h"

namespace Tovak {

// Gives the main scene's pop-ups to whoever shows a box.
class ContainersUIService : public IContainersUIService
{
public:
    ContainersUIService(IContainerPopUp& containerPopUp, IConfirmUIPanelService& confirmPanel)
        : containerPopUp(containerPopUp), confirmPanel(confirmPanel)
    {
    }

    IContainerPopUp& GetContainerPopUp() override { return *containerPopUp; }
    IConfirmUIPanelService& GetConfirmPanel() override { return *confirmPanel; }

private:
    // Both getters dereference these, so the pop-ups must still exist when asked for.
    Engine::Ref<IContainerPopUp> containerPopUp;
    Engine::Ref<IConfirmUIPanelService> confirmPanel;
};

} // namespace Tovak
