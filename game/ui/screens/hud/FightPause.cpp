#include "engine/input/Input.h"
#include "engine/scene/Pause.h"
#include "engine/scene/World.h"
#include "engine/ui/CanvasGroup.h"
#include "game/campaign/ITutorialService.h"
#include "game/campaign/levels/PauseMenu.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/ServiceProvider.h"
#include "game/ui/framework/navigator/ScreensActivityTracker.h"
#include "game/ui/screens/hud/IInGameUIService.h"
#include "game/ui/screens/settings/ISettingsUIService.h"
#include "game/ui/screens/tutorial/ICombatTutorialUIService.h"
#include "game/ui/screens/tutorial/ITutorialUIService.h"

using namespace Engine;

namespace Tovak {

namespace {

// Pauses where the settings button doesn't: when the player turned to another window, and in lessons,
// which have no such button, when he presses Escape.
class FightPause : public Component
{
public:
    void OnApplicationFocus(bool focused) override { isAway = !focused; }

    void OnUpdate() override
    {
        const bool isLesson = !Service<ITutorialService>().FirstLevelTutorialPassed();
        const bool isAsked = isLesson && GetWorld().System<Input>().WasPressed(Key::Escape);
        if (!(isAway || isAsked) || GetWorld().IsQuitting() || !IsFightOn())
            return;
        isAway = false;
        if (isLesson)
            StartRoutine(PauseLesson());
        else
            PauseMenu::Open();
    }

private:
    bool IsFightOn() const
    {
        const IUIScreenController& fight = Service<IInGameUIService>().GetController();
        const auto& screens = *ScreensActivityTracker::Instance();
        return !screens.IsTransitioning() && screens.Current() == &fight &&
               fight.CanvasGroup().IsInteractable() && // else another screen is about to come
               GetWorld().GetTime().Scale() > 0 &&     // else he reads a message
               Service<IMasterManagerService>().CurrentGameMode() != GameMode::MULTIPLAYER;
    }

    Routine PauseLesson()
    {
        Engine::Pause pause; // the fighting lesson would go on
        pause.Hold();
        auto& lesson = Service<ITutorialUIService>();
        const bool isFighting = !Service<ITutorialService>().CombatTutorialPassed();
        lesson.ShowSkipButton(false); // all this lies above the settings
        if (isFighting)
            Service<ICombatTutorialUIService>().EnableUI(false);
        PauseMenu::Open();
        const auto& settings = Service<ISettingsUIService>().GetController();
        while (ScreensActivityTracker::Instance()->Contains(settings))
            co_await NextFrame();
        lesson.ShowSkipButton(true);
        if (isFighting)
            Service<ICombatTutorialUIService>().EnableUI(true);
    }

    bool isAway = false;
};

const RegisterComponent<FightPause> registration("FightPause");

} // namespace

} // namespace Tovak
