/*
 * Drives the account panels with a simulated finger while the tests play the part of the online
 * services. Taps and typing go to the tab that is shown, and the outcome of a request is handed
 * straight to the controller's On... methods, where 0 is success and 7 a failure. Time moves when
 * Advance is called, so the tests can also act in the middle of a fade.
 */
#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "game/devtools/account/CreateAccountUIController.h"
#include "game/devtools/account/IAuthUIService.h"
#include "game/devtools/account/LoggedInUIController.h"
#include "game/devtools/account/LoginUIController.h"
#include "game/online/BackendErrorMessagesParcer.h"
#include "game/online/account/BackendAuthService.h"
#include "tests/game/PartialGame.h"

#include <gtest/gtest.h>

using namespace Engine;
using namespace Tovak;

namespace {

struct AccountPanelsTest : testing::Test, Tovak::Test::PartialGame
{
    AccountPanelsTest()
    {
        // Both services are in place before the panels are instantiated. The account component
        // exists by now, because members are initialised before this body runs.
        Provide<IBackendErrorMessageParcerService>(
            std::shared_ptr<IBackendErrorMessageParcerService>(std::make_shared<Messages>()));
        ServiceProvider::AddOrReplaceService<IAuthService>(&account);
        Instantiate("AccountPanels", &canvas);
        Advance(0.5);
    }
    struct Messages : IBackendErrorMessageParcerService
    {
        std::string GetLocalizedErrorMessage(int code) const override
        {
            // Keeps the code in the text, so a test can tell which error reached the screen: 7
            // becomes "error 7".
            return "error " + std::to_string(code);
        }
    };
    SceneObject& Tab(const char* name)
    {
        return *canvas.FindChild(std::string("AccountPanels/Panel/Tabs/") + name);
    }
    std::string Shown()
    {
        // Joins the names of the active tabs. Were two active at once, the result would be
        // something like "LoginWaiting", so comparing it with one name also proves that the others
        // are hidden.
        std::string shown;
        for (const char* name : {"Login", "Creation", "SignedIn", "Delete", "Waiting"})
            if (Tab(name).IsActive())
                shown += name;
        return shown;
    }
    std::string Text(const char* tab, const char* field)
    {
        return Tab(tab).FindChild(field)->Find<InputField>()->Text();
    }
    void Tap(const char* widget)
    {
        // The path begins with Shown(), so this works while exactly one tab is active.
        finger.Tap(Shown() + "/" + widget);
        Advance(0.8);
    }
    void Type(const char* field, const char* text) { finger.Type(Shown() + "/" + field, text); }

    BackendAuthService& account = world.AddObject("Account", false).AddComponent<BackendAuthService>();
};

} // namespace

TEST_F(AccountPanelsTest, SigningInEndsWithTheResult)
{
    auto& login = *Tab("Login").Find<LoginUIController>();
    Tap("SignIn");
    EXPECT_EQ(Shown(), "Login") << "nothing was typed";
    Type("Email", "dazu@example.org");
    Tap("SignIn");
    EXPECT_EQ(Shown(), "Waiting");
    login.OnLoginResult(7);
    EXPECT_EQ(Shown(), "Login");
    EXPECT_EQ(Text("Login", "Email"), "");
    EXPECT_EQ(finger.Text("Login/Status"), "Login Failed");

    Tap("Games");
    EXPECT_EQ(Shown(), "Waiting");
    login.OnGamesServiceResult(7);
    EXPECT_EQ(Shown(), "Login");
    // The failure has already led back to Login, yet a success that comes now must still sign the
    // player in.
    login.OnGamesServiceResult(0);
    EXPECT_EQ(Shown(), "SignedIn");
    // Success by e-mail closes the whole panel, where the games service led to SignedIn.
    login.OnLoginResult(0);
    Advance(0.5);
    EXPECT_FALSE(canvas.FindChild("AccountPanels/Panel")->IsActive());
}

TEST_F(AccountPanelsTest, ANewAccountIsFilledInAndSignedIn)
{
    Tap("Create");
    auto& creation = *Tab("Creation").Find<CreateAccountUIController>();
    Type("Email", "dazu@example.org");
    Tap("Create");
    // An incomplete form is emptied but stays usable, so the next attempt has to type the address
    // again.
    EXPECT_EQ(Text("Creation", "Email"), "") << "the rest was missing";
    EXPECT_TRUE(finger.IsInteractable("Creation/Create"));
    const auto fill = [this] {
        Type("Name", "Dazu");
        Type("Email", "dazu@example.org");
        Type("Password", "bone");
    };
    fill();
    Tap("Create");
    // Blocked while the request is under way, so that a second tap can't ask for another account.
    EXPECT_FALSE(finger.IsInteractable("Creation/Create"));
    creation.OnAccountCreated(7);
    EXPECT_EQ(finger.Text("Creation/Status"), "error 7");
    EXPECT_EQ(Text("Creation", "Name"), "");
    fill();
    // The result is delivered without another tap on Create; what was just typed is what must turn
    // up in Login.
    creation.OnAccountCreated(0);
    EXPECT_EQ(Shown(), "Login");
    EXPECT_EQ(Text("Login", "Email") + " " + Text("Login", "Password"), "dazu@example.org bone");
    // Nobody taps SignIn here: the panel goes on to sign in by itself.
    Advance(1.5);
    EXPECT_EQ(Shown(), "Waiting");
}

TEST_F(AccountPanelsTest, TheyComeBackWholeHoweverTheyWereLeft)
{
    const SceneObject& panel = *canvas.FindChild("AccountPanels/Panel");
    const CanvasGroup& tabs = *panel.FindChild("Tabs")->Find<CanvasGroup>();
    Tab("Login").Find<LoginUIController>()->OnGamesServiceResult(0);
    Advance(0.1);
    // Clicked directly, with no time between the two, so Back arrives while SignOut is still
    // fading the tabs. Tap would let 0.8 seconds pass.
    for (const char* button : {"SignOut", "Back"})
        Tab("SignedIn").FindChild(button)->Find<Button>()->Clicked();
    Advance(0.5);
    EXPECT_FALSE(panel.IsActive());
    auto& panels = Get<IAuthUIService>();
    panels.TransitionIn({});
    Advance(0.5);
    EXPECT_EQ(tabs.Alpha(), 1) << "left while its tabs were fading";

    panels.TransitionOut({});
    // Short enough to catch the panel on its way out. The opening must win over the closing that
    // had begun.
    Advance(0.05);
    panels.TransitionIn({});
    Advance(0.5);
    EXPECT_TRUE(panel.IsActive()) << "opened while it was closing";
    EXPECT_EQ(panel.Find<CanvasGroup>()->Alpha(), 1);
}

TEST_F(AccountPanelsTest, DeletingAsksFirst)
{
    Tab("Login").Find<LoginUIController>()->OnGamesServiceResult(0);
    Advance(0.1);
    Tap("Delete");
    EXPECT_EQ(Shown(), "Delete");
    Tap("No");
    EXPECT_EQ(Shown(), "SignedIn");
    Tap("Delete");
    Tap("Yes");
    EXPECT_FALSE(finger.IsInteractable("Delete/Yes")) << "the save service hasn't answered";
    EXPECT_FALSE(finger.IsInteractable("Delete/No"));
    EXPECT_THROW(Tab("SignedIn").Find<LoggedInUIController>()->OnCloudSaveOnButton(), std::logic_error);
}
