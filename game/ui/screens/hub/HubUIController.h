/*
 * The hub's screen is one object in three roles: a screen for the navigator, a service through
 * which other code drives it, and a handler of notifications. The service side pushes in the name,
 * level and experience and takes the callbacks of the two mode buttons; the notification side says
 * which types it wants and is told when one comes or goes. Sign-in results and remote
 * configuration come in through private methods that take an integer code beside the data.
 */
#pragma once

#include "engine/math/Math.h"
#include "engine/text/Localization.h"
#include "game/core/badges/INotificationHandler.h"
#include "game/online/account/AuthState.h"
#include "game/ui/framework/navigator/UIScreenController.h"
#include "game/ui/screens/hub/IHubUIService.h"

namespace Engine {
// Forward declarations are enough while this header merely holds references to these types; code
// that calls their members needs the full headers.
class Button;
class Label;
class Slider;
} // namespace Engine

namespace Tovak {

class ButtonWithFeedbacks;
class NotificationIconUI;
struct RemoteGameConfig;

class HubUIController : public UIScreenController, public IHubUIService, public INotificationHandler
{
public:
    void OnStart() override;
    void OnDestroyed() override;
    void Describe(Engine::Fields& fields) override;

    bool IsBase() const override { return true; }
    int BaseIntent() const override { return 1; }
    bool UseCameraBlur() const override { return false; }
    void BeforeFeedbacks(bool isIn) override;

    // The service and the screen are the same object, so the returned reference lives as long as
    // the service does.
    IUIScreenController& GetController() override { return *this; }
    void EnableMenuWithFeedbacks(bool enable, bool playFeedbacks) override;
    void SetNameText(const std::string& text) override;
    void SetupModeSelectionButtons(std::function<void()> OnSinglePlayer,
                                   std::function<void()> OnMultiPlayer) override;
    void UpdateExpBar(int currentExp, int nextLevelExp, int level) override;

    // Dereferences the field without a test, so it must be set before the first call.
    ButtonWithFeedbacks& CheatsButton() const { return *cheats; }

    // Hands out the member itself, not a copy: a caller sees later changes and must not keep the
    // reference beyond the screen's life.
    const std::vector<NotificationType>& NotificationTypes() const override { return notificationTypes; }
    void OnNewNotification(INotifier& notifier) override;
    void OnNotificationRemoved(INotifier& notifier) override;

private:
    void Arrive();
    void Leave();
    void BindButtons();
    void Show(IUIScreenController& screen);
    // Screen appears in no parameter, so the compiler can't deduce it and each call has to name
    // it.
    template <class Screen> void ShowAsRead(ButtonWithFeedbacks& button, NotificationType badges);
    void ConsumeAll(NotificationType type);
    void OnAuthStateChanged(AuthState state);
    void OnRemoteConfigUpdated(int code, const RemoteGameConfig& config);
    void ShowBadge(NotificationType type, bool shown);

    void OnTheOneButton();
    void OnDisplayNameButton();
    void SignIn();
    void OnSignInResult(int code, AuthState state);
    void EndSignIn();
    void OfferOnlyToQuit(const Engine::LocalizedText& message);

    Engine::Ref<Engine::CanvasGroup> buttonsCanvasGroup;
    Engine::Ref<Engine::SceneObject> buttonsParent;
    Engine::Ref<Engine::Label> levelText, expText, nameText;
    Engine::LocalizedText localizedExpText;
    Engine::Ref<Engine::Slider> expBar;

    Engine::Ref<ButtonWithFeedbacks> story, battle, store, theOne, mail, playerInfo, inventory, upgrade,
        collection, ranking, settings, dailyMissions, dailyLoginRewards, fortuneWheel, patrol, tumbraPass,
        heroes, cheats;
    Engine::Ref<NotificationIconUI> theOneBadge;
    std::vector<NotificationType> notificationTypes, sideMenuNotifications;
    Engine::Ref<Engine::FeedbackSequence> buttonsMenuInFeedbacks, buttonsMenuOutFeedbacks;

    Engine::Color loggedInColor, loggedOutColor;
    Engine::Ref<Engine::SceneObject> displayNameAuthNotification, displayNameBackground,
        authBlockingGameObject;
    Engine::Ref<Engine::Button> displayNameButton;
    bool hideDisplayNameIfNotLoggedIn = false;
    Engine::LocalizedText soloAuthStateMessageAndroid, soloFailedAuthStateMessageAndroid;
    Engine::LocalizedText forceQuitAuthStateMessage, forceQuitGenericAuthStateMessage;

    bool isButtonsMenuActive = false;
    Engine::RoutineHandle buttonsRoutine;
};

} // namespace Tovak
