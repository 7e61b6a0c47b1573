/*
 * Provides the loading screen as a component that is also the loading service. Each time the
 * screen is about to come in, it is made fully transparent and given a hint drawn at random from
 * the list set in content.
 */
#include "engine/content/Fields.h"
#include "engine/scene/World.h"
#include "engine/text/Localization.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "game/core/input/WordsByKeys.h"
#include "game/ui/framework/navigator/UIScreenController.h"
#include "game/ui/screens/start/ILoadingUIService.h"

namespace Tovak {

namespace {

// Shown while a map loads. Only its in-feedbacks make it visible.
class LoadingUIScreenController : public UIScreenController, public ILoadingUIService
{
public:
    void Describe(Engine::Fields& f) override
    {
        UIScreenController::Describe(f);
        f("hint", hint)("hints", hints);
        // The draw in BeforeFeedbacks has no branch for an empty list, so the content check has to
        // demand at least one entry.
        f.Check(!hints.empty(), "hints", "at least one text");
    }

    bool IsBase() const override { return true; }
    int BaseIntent() const override { return 0; }
    bool UseCameraBlur() const override { return false; }
    void BeforeFeedbacks(bool isIn) override
    {
        // On the way out the alpha and the hint are left alone, so the words do not change while
        // the screen leaves.
        if (!isIn)
            return;
        CanvasGroup().SetAlpha(0);
        // The number is used directly as an index, which relies on Int leaving out its upper
        // bound: three hints must give 0, 1 or 2.
        const int chosen = GetWorld().GetRandom().Int(0, static_cast<int>(hints.size()));
        hint->SetText(WordsByKeys(hints[static_cast<size_t>(chosen)]));
    }
    IUIScreenController& GetController() override { return *this; }

private:
    Engine::Ref<Engine::Label> hint;
    std::vector<Engine::LocalizedText> hints; // one of them, by chance
};

const Engine::RegisterComponent<LoadingUIScreenController> registration("LoadingUIScreenController");

} // namespace

} // namespace Tovak
