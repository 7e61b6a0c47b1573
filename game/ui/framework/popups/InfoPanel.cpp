#include "game/ui/framework/popups/InfoPanel.h"

#include "engine/content/Fields.h"
#include "engine/ui/Label.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"

namespace Tovak {

using namespace Engine;

namespace {
const RegisterComponent<InfoPanel> registration("InfoPanel");
}

void InfoPanel::Describe(Fields& fields)
{
    fields("mainText", mainText)("closeButton", closeButton)("defaultMainText", defaultMainText);
    transition.Describe(fields);
}

void InfoPanel::Init(std::function<void()> OnCloseButton, const std::string& mainText)
{
    if (mainText.empty())
        this->mainText->SetText(defaultMainText);
    else
        this->mainText->SetText(mainText);
    transition.Open();
    closeButton->ClearAllListeners();
    closeButton->AddListenerBeforeFeedbacks(this, transition.Answer(std::move(OnCloseButton)));
}

} // namespace Tovak
