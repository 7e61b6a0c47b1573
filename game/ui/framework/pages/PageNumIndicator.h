#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/ThemeColor.h"

#include <memory>
#include <vector>

namespace Engine {
class Label;
class Template;
} // namespace Engine

namespace Tovak {

class ButtonWithFeedbacks;
class PagesController;

// The row of numbers under a pager.
class PageNumIndicator : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;

    void Init(PagesController& pagesController) { this->pagesController = pagesController; }
    void OnPageAdded();
    void OnPageCentered(int prevIndex, int index);
    void SetActiveIndicator(int index);
    void OnIndicatorClick(int index);

private:
    void Color(int index, const Engine::ThemeColor& color);

    Engine::Ref<Engine::SceneObject> indicatorParent;
    std::shared_ptr<Engine::Template> indicatorPrefab;
    Engine::ThemeColor selectedColor = "gold", unselectedColor = "faint";
    std::vector<Engine::Ref<ButtonWithFeedbacks>> indicatorButtons;
    Engine::Ref<PagesController> pagesController;
};

} // namespace Tovak
