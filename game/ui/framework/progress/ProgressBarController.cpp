#include "game/ui/framework/progress/ProgressBarController.h"

#include "engine/content/Fields.h"
#include "game/ui/framework/progress/ProgressUIElement.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<ProgressBarController> registration("ProgressBarController");
}

void ProgressBarController::Describe(Engine::Fields& fields)
{
    fields("elements", elements);
}

void ProgressBarController::Init(int subMapsCount)
{
    this->subMapsCount = subMapsCount;
    for (const Engine::Ref<ProgressUIElement>& element : elements) {
        element->Init();
        element->SetLocked();
    }
}

void ProgressBarController::UpdateBar(int currentLevel)
{
    for (int i = 0; i < static_cast<int>(elements.size()); ++i) {
        ProgressUIElement& element = *elements[static_cast<size_t>(i)];
        if (i < currentLevel)
            element.SetCompleted();
        else if (i == currentLevel)
            element.SetCurrent();
        else
            element.SetLocked();
    }
}

} // namespace Tovak
