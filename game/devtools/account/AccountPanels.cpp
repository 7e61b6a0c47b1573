#include "engine/content/Fields.h"
#include "game/core/ServiceProvider.h"
#include "game/devtools/account/AccountTab.h"
#include "game/devtools/account/AuthUIService.h"
#include "game/devtools/account/LoginUIService.h"
#include "game/devtools/tabs/UITabSwitcher.h"

using namespace Engine;

namespace Tovak {

namespace {

// Makes the account panels known and opens them, which the game itself never does.
class AccountPanels : public Component
{
public:
    void Describe(Fields& f) override { f("frame", frame)("login", login)("switcher", switcher); }
    void OnStart() override
    {
        ServiceProvider::AddOrReplaceService<IAuthUIService>(std::make_shared<AuthUIService>(*frame));
        ServiceProvider::AddOrReplaceService<ILoginUIService>(std::make_shared<LoginUIService>(*login));
        switcher->Init(AccountTab::Login);
        Service<IAuthUIService>().TransitionIn({});
    }

private:
    Ref<AuthUIController> frame;
    Ref<LoginUIController> login;
    Ref<UITabSwitcher> switcher;
};

const RegisterComponent<AccountPanels> registration("AccountPanels");

} // namespace

} // namespace Tovak
