#pragma once

#include "engine/scene/Component.h"

namespace Engine {
class Label;
}

namespace Tovak {

class ButtonWithFeedbacks;
class IADsService;

// Unlocks the button beside it while there is a video to watch, and tells how long the next one takes.
// Switched off, it keeps the button locked.
class AdsButtonController : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnEnabled() override;
    void OnDisabled() override;

    void Init(); // locked, until it is switched on
    void UpdateState();

private:
    void OnAdsAvailable(bool isAvailable);
    void OnAdsTimerUpdated(float remainingTime);
    void ShowTimer(bool show);

    Engine::Ref<Engine::Label> timerText;
    Engine::Ref<Engine::SceneObject> watchText;
};

} // namespace Tovak
