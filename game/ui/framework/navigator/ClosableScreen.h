#pragma once

#include "game/ui/framework/navigator/UIScreenController.h"

namespace Tovak {

class ButtonWithFeedbacks;

// Base of the overlays that the player closes with a button.
class ClosableScreen : public UIScreenController
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnStart() override;

private:
    Engine::Ref<ButtonWithFeedbacks> closeButton;
};

} // namespace Tovak
