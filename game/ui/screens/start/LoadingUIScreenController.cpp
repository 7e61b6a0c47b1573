#include "engine/ui/CanvasGroup.h"
#include "game/ui/framework/navigator/UIScreenController.h"
#include "game/ui/screens/start/ILoadingUIService.h"

namespace Tovak {

namespace {

// Shown while a map loads. Only its in-feedbacks make it visible.
class LoadingUIScreenController : public UIScreenController, public ILoadingUIService
{
public:
    bool IsBase() const override { return true; }
    int BaseIntent() const override { return 0; }
    bool UseCameraBlur() const override { return false; }
    void BeforeFeedbacks(bool isIn) override
    {
        if (isIn)
            CanvasGroup().SetAlpha(0);
    }
    IUIScreenController& GetController() override { return *this; }
};

const Engine::RegisterComponent<LoadingUIScreenController> registration("LoadingUIScreenController");

} // namespace

} // namespace Tovak
