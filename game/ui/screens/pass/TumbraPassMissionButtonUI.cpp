/*
 * Shows a mission's number on a button and passes a tap on to the callback given in Init.
 */
#include "game/ui/screens/pass/TumbraPassMissionButtonUI.h"

#include "engine/content/Fields.h"
#include "engine/ui/Label.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<TumbraPassMissionButtonUI> registration("TumbraPassMissionButtonUI");
}

void TumbraPassMissionButtonUI::Describe(Engine::Fields& f)
{
    f("indexText", indexText)("selectedImage", selectedImage);
}

void TumbraPassMissionButtonUI::Init(int index, const std::string& displayIndex,
                                     std::function<void(int)> OnButtonClicked)
{
    indexText->SetText(displayIndex);
    // The callback gets the position in the chain, not the shown text: the pass screen gives index
    // 0 with the text "1".
    Find<ButtonWithFeedbacks>()->AddListenerBeforeFeedbacks(
        this, [index, OnButtonClicked = std::move(OnButtonClicked)] { OnButtonClicked(index); });
}

} // namespace Tovak
