#pragma once

#include "game/core/ServiceProvider.h"
#include "game/ui/framework/navigator/ClosableScreen.h"

namespace Tovak {

// An overlay that others find by its service, which only tells them the screen.
template <class Service> class ServiceScreen : public ClosableScreen, public Service
{
public:
    void OnStart() override
    {
        ClosableScreen::OnStart();
        ServiceProvider::AddOrReplaceService<Service>(this);
    }
    IUIScreenController& GetController() override { return *this; }
};

} // namespace Tovak
