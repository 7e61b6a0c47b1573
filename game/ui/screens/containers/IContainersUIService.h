#pragma once

#include "game/core/IService.h"

#include <memory>

namespace Tovak {

class Container;
class IConfirmUIPanelService;

// The pop-up about one box: its time, its price and the button that opens it.
class IContainerPopUp
{
public:
    virtual ~IContainerPopUp() = default;
    virtual void Init(std::shared_ptr<Container> container, bool shouldShowStartTimerButton) = 0;
};

class IContainersUIService : public IService
{
public:
    virtual IContainerPopUp& GetContainerPopUp() = 0;
    virtual IConfirmUIPanelService& GetConfirmPanel() = 0;
};

} // namespace Tovak
