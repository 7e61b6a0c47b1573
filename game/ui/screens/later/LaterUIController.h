#pragma once

#include "game/ui/framework/navigator/UIScreenController.h"

namespace Tovak {

class ButtonWithFeedbacks;

// Base of the screens whose content is yet to come: a panel that says so, and a way out.
class LaterUIController : public UIScreenController
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnStart() override;

protected:
    Engine::Ref<ButtonWithFeedbacks> closeButton;
};

} // namespace Tovak
