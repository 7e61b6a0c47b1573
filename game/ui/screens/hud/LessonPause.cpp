/*
 * Watches for Escape during the first lessons and opens the pause menu over them. OnUpdate checks
 * that the fight screen is in front and nothing else is going on, then starts a routine that holds
 * the game, hides the lesson's own controls and brings them back once the settings are gone.
 */
#include "engine/input/Input.h"
#include "engine/scene/Pause.h"
#include "engine/scene/World.h"
#include "game/campaign/ITutorialService.h"
#include "game/campaign/levels/PauseMenu.h"
#include "game/core/ServiceProvider.h"
#include "game/ui/framework/navigator/ScreensActivityTracker.h"
#include "game/ui/screens/hud/IInGameUIService.h"
#include "game/ui/screens/settings/ISettingsUIService.h"
#include "game/ui/screens/tutorial/ICombatTutorialUIService.h"
#include "game/ui/screens/tutorial/ITutorialUIService.h"

using namespace Engine;

namespace Tovak {

namespace {

// Lessons have no settings button, but a newcomer who presses Escape means to pause, too.
class LessonPause : public Component
{
public:
    void OnUpdate() override
    {
        if (!GetWorld().System<Input>().WasPressed(Key::Escape) || GetWorld().IsQuitting())
            return;
        const auto& screens = *ScreensActivityTracker::Instance();
        // Once the settings are the current screen this comparison fails, so another Escape starts
        // no second routine.
        if (!screens.IsTransitioning() && screens.Current() == &Service<IInGameUIService>().GetController() &&
            !Service<ITutorialService>().FirstLevelTutorialPassed() &&
            GetWorld().GetTime().Scale() > 0) // else he reads a message
            StartRoutine(OpenSettings());
    }

private:
    Routine OpenSettings()
    {
        // A local of the routine, so it lives on through the waiting below until the settings are
        // closed.
        Engine::Pause pause; // the fighting lesson would go on
        pause.Hold();
        auto& lesson = Service<ITutorialUIService>();
        // Read once, so that what is hidden here is also what gets shown again at the end.
        const bool isFighting = !Service<ITutorialService>().CombatTutorialPassed();
        lesson.ShowSkipButton(false); // all this lies above the settings
        if (isFighting)
            Service<ICombatTutorialUIService>().EnableUI(false);
        PauseMenu::Open();
        const auto& settings = Service<ISettingsUIService>().GetController();
        // Asks whether the settings are still held by the tracker, not whether they are on top, so
        // a screen opened over them does not end the wait. PauseMenu::Open has to have entered
        // them by now, or the loop would end at once.
        while (ScreensActivityTracker::Instance()->Contains(settings))
            co_await NextFrame();
        lesson.ShowSkipButton(true);
        if (isFighting)
            Service<ICombatTutorialUIService>().EnableUI(true);
    }
};

const RegisterComponent<LessonPause> registration("LessonPause");

} // namespace

} // namespace Tovak
