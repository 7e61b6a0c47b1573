#include "game/devtools/tabs/UITabSwitcher.h"

#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/log/Log.h"
#include "game/ui/framework/Utils.h"

namespace Tovak {

using namespace Engine;

namespace {
const RegisterComponent<UITabSwitcher> registration("UITabSwitcher");
}

void UITabSwitcher::Describe(Fields& fields)
{
    fields("tabs", tabs)("OnOpenFeedbacks", OnOpenFeedbacks)("OnCloseFeedbacks", OnCloseFeedbacks);
}

void UITabSwitcher::Init(int id)
{
    activeTab = id;
    for (size_t i = 0; i < tabs.size(); ++i)
        tabs[i]->SetActive(static_cast<int>(i) == id);
}

void UITabSwitcher::SetActiveTab(int index)
{
    if (!Has(index))
        return;
    if (Has(activeTab))
        tabs[static_cast<size_t>(activeTab)]->SetActive(false);
    activeTab = index;
    tabs[static_cast<size_t>(index)]->SetActive(true);
}

void UITabSwitcher::SetActiveFade(int index, std::function<void()> OnFadeDone)
{
    if (Has(index))
        StartRoutine(Fade(index, std::move(OnFadeDone)));
}

Routine UITabSwitcher::Fade(int index, std::function<void()> OnFadeDone)
{
    const float closing = Utils::PlayInRealTime(OnCloseFeedbacks);
    co_await RealSeconds(closing);
    SetActiveTab(index);
    const float opening = Utils::PlayInRealTime(OnOpenFeedbacks);
    co_await RealSeconds(opening);
    Log::Info("waited agian");
    if (OnFadeDone)
        OnFadeDone();
}

} // namespace Tovak
