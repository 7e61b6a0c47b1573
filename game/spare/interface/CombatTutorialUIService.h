/*
 * Passes calls made through the tutorial overlay's interface on to a controller, with arguments
 * and results unchanged. It holds no state but the reference, so what is shown depends on the
 * controller alone.
 */
#pragma once

#include "game/ui/screens/tutorial/CombatTutorialUIController.h"

namespace Tovak {

// The lessons' overlay as a service of its own, for registries that want no scene components.
class CombatTutorialUIService : public ICombatTutorialUIService
{
public:
    explicit CombatTutorialUIService(CombatTutorialUIController& controller) : controller(controller) {}

    void EnableUI(bool state) override { controller->EnableUI(state); }
    void ShowHowToHoldIcon(bool state) override { controller->ShowHowToHoldIcon(state); }
    void ShowMiddleText(bool state, bool playFeedbacks) override
    {
        controller->ShowMiddleText(state, playFeedbacks);
    }
    void ShowTopRightText(bool state, const std::string& message, bool playFeedbacks) override
    {
        controller->ShowTopRightText(state, message, playFeedbacks);
    }
    float GetMiddleTextDisableDuration() const override { return controller->GetMiddleTextDisableDuration(); }

private:
    // Set once from the constructor's reference; every method goes through it, so the controller
    // has to be there whenever the service is called.
    Engine::Ref<CombatTutorialUIController> controller;
};

} // namespace Tovak
