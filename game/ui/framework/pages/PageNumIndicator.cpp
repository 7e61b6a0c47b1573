#include "game/ui/framework/pages/PageNumIndicator.h"

#include "engine/content/Fields.h"
#include "engine/content/Template.h"
#include "engine/ui/Label.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/pages/PagesController.h"

namespace Tovak {

using namespace Engine;

namespace {
const RegisterComponent<PageNumIndicator> registration("PageNumIndicator");
}

void PageNumIndicator::Describe(Fields& fields)
{
    fields("indicatorParent", indicatorParent)("indicatorPrefab", indicatorPrefab);
    fields("selectedColor", selectedColor)("unselectedColor", unselectedColor);
}

void PageNumIndicator::OnPageAdded()
{
    auto& button = *indicatorPrefab->Instantiate(indicatorParent.Get()).Find<ButtonWithFeedbacks>();
    const int index = static_cast<int>(indicatorButtons.size());
    button.ClearAllListeners();
    button.AddListenerBeforeFeedbacks(this, [this, index] { OnIndicatorClick(index); });
    indicatorButtons.push_back(button);
    const std::string number = std::to_string(index + 1);
    button.Object().SetName("Page" + number);
    button.Text()->SetText(number);
    Color(index, unselectedColor);
}

void PageNumIndicator::OnPageCentered(int prevIndex, int index)
{
    Color(prevIndex, unselectedColor);
    Color(index, selectedColor);
    for (const Ref<ButtonWithFeedbacks>& button : indicatorButtons)
        button->SetButtonInteractable(true);
}

void PageNumIndicator::SetActiveIndicator(int index)
{
    for (int i = 0; i < static_cast<int>(indicatorButtons.size()); ++i)
        Color(i, i == index ? selectedColor : unselectedColor);
}

void PageNumIndicator::OnIndicatorClick(int index)
{
    if (pagesController)
        pagesController->OnSwitchPage(index);
}

void PageNumIndicator::Color(int index, const ThemeColor& color)
{
    indicatorButtons.at(static_cast<size_t>(index))->Text()->SetColor(color.Get());
}

} // namespace Tovak
