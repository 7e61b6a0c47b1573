#pragma once

#include "engine/scene/Pause.h"
#include "engine/text/Localization.h"
#include "game/ui/framework/Countdown.h"
#include "game/ui/framework/navigator/UIScreenController.h"
#include "game/ui/screens/midlevel/IMidLevelUIScreenService.h"

namespace Engine {
class Label;
}

namespace Tovak {

class ButtonWithFeedbacks;
class MidLevelData;
class MidLevelTabUIControlle;

// One button while hero and dog walk to the cannon. It opens an offer for a few seconds, in which the
// game stands: health or ammunition, once for each ride.
class MidLevelUIController : public UIScreenController, public IMidLevelUIScreenService
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnStart() override;
    void OnDestroyed() override;

    IUIScreenController& GetController() override { return *this; }
    void Init() override;

    bool UseCameraBlur() const override { return false; }
    void BeforeFeedbacks(bool isIn) override;
    void OnTransitionFinished(bool isIn) override;

private:
    void Setup();
    void EnableRestoreTabs(bool enable);
    void ShowOffer(bool show);
    void OnTabSelected(MidLevelTabUIControlle& tab);
    void PauseTimerCoroutine() { countdown.Pause(); }
    void ContinueTimerCoroutine() { countdown.Continue(); }
    void UpdateTimer(int timer);
    void OnRestored() { EnableRestoreTabs(false); }
    void OnAdClosed() { EnableRestoreTabs(false); }

    Engine::Ref<Engine::SceneObject> selectionUIParent;
    Engine::Ref<ButtonWithFeedbacks> restoreButton, closeButton;
    int waitTime = 5; // seconds
    Engine::Ref<Engine::Label> timerText;
    Engine::LocalizedText localizedTimerText;
    std::shared_ptr<MidLevelData> midLevelData;
    std::vector<Engine::Ref<MidLevelTabUIControlle>> tabs; // the first is chosen when the offer opens

    Countdown countdown{*this, [this](int seconds) { UpdateTimer(seconds); },
                        [this] { EnableRestoreTabs(false); }};
    bool isInited = false;
    Engine::Pause pause; // while the offer is open
};

} // namespace Tovak
