#include "engine/content/Fields.h"
#include "game/core/ServiceProvider.h"
#include "game/devtools/account/AccountTab.h"
#include "game/devtools/account/AuthUIService.h"
#include "game/devtools/account/LoginUIService.h"
#include "game/devtools/tabs/UITabSwitcher.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"

using namespace Engine;

namespace Tovak {

namespace {

// Makes the account panels known and opens them, which the game itself never does. A button leads
// through all of them: nobody answers here whether one could sign in.
class AccountPanels : public Component
{
public:
    void Describe(Fields& f) override
    {
        f("frame", frame)("login", login)("switcher", switcher)("nextButton", nextButton);
    }
    void OnStart() override
    {
        ServiceProvider::AddOrReplaceService<IAuthUIService>(std::make_shared<AuthUIService>(*frame));
        ServiceProvider::AddOrReplaceService<ILoginUIService>(std::make_shared<LoginUIService>(*login));
        switcher->Init(AccountTab::Login);
        nextButton->AddListenerBeforeFeedbacks(this, [this] {
            switcher->SetActiveTab((switcher->ActiveTab() + 1) % (AccountTab::Waiting + 1));
        });
        isReady = true;
        OnEnabled();
    }
    void OnEnabled() override
    {
        if (isReady)
            Service<IAuthUIService>().TransitionIn({});
    }

private:
    Ref<AuthUIController> frame;
    Ref<LoginUIController> login;
    Ref<UITabSwitcher> switcher;
    Ref<ButtonWithFeedbacks> nextButton;
    bool isReady = false;
};

const RegisterComponent<AccountPanels> registration("AccountPanels");

} // namespace

} // namespace Tovak
