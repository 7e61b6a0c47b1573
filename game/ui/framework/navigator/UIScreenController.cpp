#include "game/ui/framework/navigator/UIScreenController.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/ui/CanvasGroup.h"
#include "game/ui/framework/navigator/ScreensActivityTracker.h"

namespace Tovak {

void UIScreenController::Describe(Engine::Fields& fields)
{
    fields("parent", parent)("canvasGroup", canvasGroup);
    fields("inFeedbacks", inFeedbacks)("outFeedbacks", outFeedbacks);
}

void UIScreenController::MoveBackward()
{
    ScreensActivityTracker::Instance()->MoveBackward();
}

} // namespace Tovak
