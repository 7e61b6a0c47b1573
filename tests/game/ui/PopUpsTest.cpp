/*
 * Checks the pop-ups for questions, errors and messages, above all when they are answered twice,
 * reopened from their own handlers or reopened while still leaving. Each test builds its own
 * partial game, adds the pop-up and presses its buttons by finger or key. A pop-up that slides in
 * has to be given time before it takes an answer, which is why half-second steps stand between the
 * calls.
 */
#include "engine/input/Input.h"
#include "game/online/account/BackendAuthService.h"
#include "game/ui/framework/popups/ConfirmPanel.h"
#include "game/ui/framework/popups/ErrorPopUpUIController.h"
#include "game/ui/framework/popups/InfoPanel.h"
#include "tests/game/PartialGame.h"

#include <gtest/gtest.h>

using namespace Engine;
using namespace Tovak;
using Tovak::Test::PartialGame;

namespace {

// Lets a test set the sign-in state at will.
struct SignIn : BackendAuthService
{
    AuthState GetAuthState() const override { return state; }
    AuthState state = AuthState::SIGNED_OUT;
};

} // namespace

TEST(PopUps, AQuestionIsAnsweredOnce)
{
    PartialGame ui;
    auto& panel = ui.Add<ConfirmPanel>("ConfirmPopUp");
    // The question has to come and go even while game time stands still.
    ui.world.GetTime().SetScale(0);
    int yes = 0, no = 0;
    panel.Init([&] { ++yes; }, [&] { ++no; });
    EXPECT_EQ(ui.finger.Text("Yes"), "Yes");
    // Locked until it has fully arrived, so an early tap cannot answer it.
    EXPECT_FALSE(ui.finger.IsInteractable("Yes"));
    ui.Advance(0.5);
    // The second tap must find the question already answered, so yes stays at 1.
    ui.finger.TapTwice("Yes");
    EXPECT_EQ(yes, 1);
    ui.Advance(0.5);
    EXPECT_FALSE(ui.finger.IsVisible("ConfirmPanel"));

    // Asked again while the last question leaves: this one stays.
    panel.Init([&] { ++yes; }, [&] { ++no; });
    ui.Advance(0.5);
    ui.finger.Tap("Window/Close");
    EXPECT_EQ(no, 1);
    // The first Yes runs a handler that asks the next question on the same panel. Closing the
    // first must not take the second away, and the second Yes raises the count from 1 to 2.
    panel.Init([&] { panel.Init([&] { ++yes; }, {}); }, {});
    ui.Advance(0.5);
    ui.finger.Tap("Yes");
    ui.Advance(0.5);
    ui.finger.Tap("Yes");
    EXPECT_EQ(yes, 2);
    ui.Advance(0.5);
    EXPECT_FALSE(ui.finger.IsVisible("ConfirmPanel"));
}

TEST(PopUps, AnErrorShownByTheHandlerOfAnotherStays)
{
    PartialGame ui;
    auto& popUp = ui.Add<ErrorPopUpUIController>("ErrorPopUp");
    const LocalizedText message("popups/info");
    int ignored = 0;
    popUp.ShowDoubleButton(
        message, ButtonMessageType::RETRY,
        [&] {
            popUp.DisableButtons(false, false, true);
            // The handler reuses the pop-up that is calling it. Its new text and single button
            // must survive the closing that the first button would otherwise cause.
            popUp.ShowSingleButton(message, ButtonMessageType::QUIT, {}, true, "1123");
        },
        ButtonMessageType::IGNORE, [&] { ++ignored; }, true);
    EXPECT_TRUE(ui.camera->isBlurred);
    EXPECT_FALSE(ui.finger.IsVisible("Single"));
    EXPECT_EQ(ui.finger.Text("First"), "Try again");

    ui.finger.Tap("First");
    EXPECT_EQ(ui.finger.Text("Message"), message.Get() + " - 1123");
    EXPECT_EQ(ui.finger.Text("Single"), "Quit");
    ui.finger.Tap("Single");
    // No handler was given for this button, so pressing it just closes the pop-up and lifts the
    // blur.
    EXPECT_FALSE(popUp.IsEnabled());
    EXPECT_FALSE(ui.camera->isBlurred);

    // With false as the last argument a press runs its handler but leaves the pop-up open, unlike
    // the calls above that pass true.
    popUp.ShowDoubleButton(
        message, ButtonMessageType::RETRY, {}, ButtonMessageType::IGNORE, [&] { ++ignored; }, false);
    ui.finger.Tap("Second");
    EXPECT_EQ(ignored, 1);
    EXPECT_TRUE(popUp.IsEnabled());
}

TEST(PopUps, AnErrorIsTakenBackOnlyWhileThePlayerIsSignedOut)
{
    PartialGame ui;
    auto& popUp = ui.Add<ErrorPopUpUIController>("ErrorPopUp");
    const auto auth = std::make_shared<SignIn>();
    ServiceProvider::AddOrReplaceService<IAuthService>(auth);
    popUp.ShowSingleButton(LocalizedText("popups/info"), ButtonMessageType::RETRY, {}, false);
    // In either signed-in state Disable must change nothing: the pop-up and the blur both stay.
    for (const AuthState state : {AuthState::SIGNED_IN_DEVICE_SOLO, AuthState::SIGNED_IN_FULL}) {
        auth->state = state;
        popUp.Disable();
        EXPECT_TRUE(popUp.IsEnabled() && ui.camera->isBlurred);
    }
    auth->state = AuthState::SIGNED_OUT;
    popUp.Disable();
    EXPECT_FALSE(popUp.IsEnabled() || ui.camera->isBlurred);
}

TEST(PopUps, KeysPressWhatAFingerCould)
{
    PartialGame ui;
    auto& panel = ui.Add<ConfirmPanel>("ConfirmPopUp");
    auto& message = ui.Add<InfoPanel>("InfoPopUp");
    std::string answers;
    // Key down and key up are both queued before time moves on, then half a second lets the panels
    // react and settle.
    const auto press = [&ui](Key key) {
        ui.world.System<Input>().AddKey(key, true);
        ui.world.System<Input>().AddKey(key, false);
        ui.Advance(0.5);
    };
    const auto ask = [&] { panel.Init([&] { answers += 'y'; }, [&] { answers += 'n'; }); };
    ask();
    press(Key::Enter); // not yet: it is still coming
    press(Key::Escape);
    ask();
    ui.Advance(0.5);
    message.Init([&] { answers += 'm'; }, "");
    ui.Advance(0.5);
    press(Key::Escape); // covered by the message
    press(Key::Enter);
    press(Key::Enter);
    // The first Enter counts for nothing and Escape gives n. The Escape under the message is lost
    // too, then one Enter closes the message for m and the next answers the question for y.
    EXPECT_EQ(answers, "nmy");
}

TEST(PopUps, AMessageIsClosed)
{
    PartialGame ui;
    auto& panel = ui.Add<InfoPanel>("InfoPopUp");
    int closed = 0;
    panel.Init([&] { ++closed; }, "");
    EXPECT_EQ(ui.finger.Text("Message"), LocalizedText("popups/info").Get());
    ui.finger.TapTwice("OK");
    ui.finger.Tap("OK"); // it is still leaving
    // Three taps in all, but only the first may run the handler.
    EXPECT_EQ(closed, 1);
    panel.Init({}, "Again"); // the first one's leaving must not hide it
    ui.Advance(1);
    EXPECT_EQ(ui.finger.Text("Message"), "Again");
}
