#include "engine/content/Fields.h"
#include "game/devtools/tabs/OptionsTabComparer.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"

using namespace Engine;

namespace Tovak {

namespace {

// Shows the options tabs below it one after the other, which the game itself never does.
class OptionsTabs : public Component
{
public:
    void Describe(Fields& f) override { f("nextButton", nextButton); }
    void OnStart() override
    {
        tabs = Object().FindAllInChildren<IOptionsTabUIController>();
        std::stable_sort(tabs.begin(), tabs.end(), OptionsTabComparer());
        Show(0);
        nextButton->AddListenerBeforeFeedbacks(this, [this] { Show((shown + 1) % tabs.size()); });
    }

private:
    void Show(size_t index)
    {
        shown = index;
        for (size_t i = 0; i < tabs.size(); ++i)
            tabs[i]->SetActive(i == index, true);
    }

    Ref<ButtonWithFeedbacks> nextButton;
    std::vector<IOptionsTabUIController*> tabs; // they stand as long as this does
    size_t shown = 0;
};

const RegisterComponent<OptionsTabs> registration("OptionsTabs");

} // namespace

} // namespace Tovak
