#pragma once

#include "engine/scene/Component.h"

#include <functional>
#include <vector>

namespace Engine {
class FeedbackSequence;
}

namespace Tovak {

// Shows one of several panels in the same place.
class UITabSwitcher : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;

    void Init(int id);
    int ActiveTab() const { return activeTab; }
    void SetActiveTab(int index); // at once
    // Between a closing and an opening sequence.
    void SetActiveFade(int index, std::function<void()> OnFadeDone);

private:
    bool Has(int index) const { return index >= 0 && index < static_cast<int>(tabs.size()); }
    Engine::Routine Fade(int index, std::function<void()> OnFadeDone);

    std::vector<Engine::Ref<Engine::SceneObject>> tabs;
    Engine::Ref<Engine::FeedbackSequence> OnOpenFeedbacks, OnCloseFeedbacks;
    int activeTab = 0;
};

} // namespace Tovak
