#include "engine/content/Fields.h"
#include "engine/scene/SceneObject.h"
#include "game/campaign/tutorial/MessageTutorialStep.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/screens/tutorial/ITutorialUIService.h"

namespace Tovak {

namespace {

// The tutorial overlay: its panel and skip button. It draws no steps yet, and closes them at once.
class TutorialUIController : public Engine::Component, public ITutorialUIService
{
public:
    void Describe(Engine::Fields& f) override { f("parent", parent)("skipButton", skipButton); }

    void Disale(std::function<void()> OnFinished, bool /*isLast*/) override
    {
        if (OnFinished)
            OnFinished();
    }
    void DisableInstant() override {}
    void ShowMessageStep(MessageTutorialStep& step, bool /*isFirst*/) override { step.DisableStep(); }
    void ShowObjectStep(ObjectDisabledTutorialStep& /*step*/) override {}
    void SetupSkipButton(std::function<void()> handler) override
    {
        skipButton->AddListenerBeforeFeedbacks(this, std::move(handler));
    }
    void ShowSkipButton(bool enable) override { skipButton->Object().SetActive(enable); }
    void EnableTutorialScreen(bool enable) override { parent->SetActive(enable); }
    void ShowBlackBackground() override {}

private:
    Engine::Ref<Engine::SceneObject> parent;
    Engine::Ref<ButtonWithFeedbacks> skipButton;
};

const Engine::RegisterComponent<TutorialUIController> registration("TutorialUIController");

} // namespace

} // namespace Tovak
