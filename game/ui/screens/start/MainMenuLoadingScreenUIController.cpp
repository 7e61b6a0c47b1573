#include "game/ui/screens/start/MainMenuLoadingScreenUIController.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/ui/framework/Utils.h"

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<MainMenuLoadingScreenUIController> registration("MainMenuLoadingScreenUIController");
}

void MainMenuLoadingScreenUIController::Describe(Fields& f)
{
    f("statusText", statusText)("loadingBar", loadingBar)("inFeedbacks", inFeedbacks);
    f("outFeedbacks", outFeedbacks)("statusLocalizedStrings", statusLocalizedStrings);
    f.Check(statusLocalizedStrings.size() >= 7, "statusLocalizedStrings", "the texts of the statuses 0 to 6");
}

void MainMenuLoadingScreenUIController::UpdateLoadingBar(float valueNormalized)
{
    loadingBar->SetValue(valueNormalized);
}

void MainMenuLoadingScreenUIController::SetStatusText(int statusTextIndex)
{
    const bool isNone = statusTextIndex == -1;
    statusText->SetText(isNone ? "" : statusLocalizedStrings.at(static_cast<size_t>(statusTextIndex)).Get());
}

void MainMenuLoadingScreenUIController::Enable(bool enable, bool instant)
{
    const int number = ++showing;
    if (enable)
        Object().SetActive(true);
    if (instant) {
        Object().SetActive(enable);
        return;
    }
    if (!Object().IsActive())
        return;
    const auto hide = [this, enable, number] {
        if (!enable && number == showing)
            Object().SetActive(false);
    };
    StartRoutine(Utils::TransitionRoutine(enable ? inFeedbacks : outFeedbacks, hide));
}

} // namespace Tovak
