#include "game/ui/framework/popups/InfoPanel.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/ui/Label.h"
#include "game/ui/framework/Utils.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"

namespace Tovak {

using namespace Engine;

namespace {
const RegisterComponent<InfoPanel> registration("InfoPanel");
}

void InfoPanel::Describe(Fields& fields)
{
    fields("mainText", mainText)("closeButton", closeButton)("defaultMainText", defaultMainText);
    fields("inFeedbacks", inFeedbacks)("outFeedbacks", outFeedbacks);
}

void InfoPanel::Init(std::function<void()> OnCloseButton, const std::string& mainText)
{
    if (mainText.empty())
        this->mainText->SetText(defaultMainText);
    else
        this->mainText->SetText(mainText);
    ++showing;
    closeButton->ClearAllListeners();
    if (OnCloseButton)
        closeButton->AddListenerBeforeFeedbacks(this, std::move(OnCloseButton));
    closeButton->AddListenerBeforeFeedbacks(this, [this, mine = showing] {
        if (mine == showing) // the handler may have shown the next message
            Close();
    });
    leaving.Stop();
    if (outFeedbacks)
        outFeedbacks->Stop();
    Object().SetActive(true);
    Utils::PlayInRealTime(inFeedbacks);
}

void InfoPanel::Close()
{
    leaving.Stop();
    if (Object().IsActive())
        leaving = StartRoutine(Utils::TransitionRoutine(outFeedbacks, [this] { Object().SetActive(false); }));
}

} // namespace Tovak
