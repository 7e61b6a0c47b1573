/*
 * Runs the main menu: its buttons lead to other screens, and its badges, name and level show the
 * player's state. OnStart registers the hub as a service and binds the buttons, while
 * BeforeFeedbacks calls Arrive or Leave, which add and remove the listeners for notifications,
 * sign-in state and remote configuration. Arrive also feeds the current values through the same
 * handlers, so the first drawing and later changes take one path. The side menu opens and closes
 * through EnableMenuWithFeedbacks, and the name button starts a sign-in dialogue that ends in
 * EndSignIn or in quitting.
 */
#include "game/ui/screens/hub/HubUIController.h"

#include "engine/content/Content.h"
#include "engine/content/EnumNames.h"
#include "engine/content/Fields.h"
#include "engine/feedback/FeedbackSequence.h"
#include "engine/log/Log.h"
#include "engine/scene/World.h"
#include "engine/text/PlainText.h"
#include "engine/ui/Button.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/core/IGameTransitions.h"
#include "game/core/ServiceProvider.h"
#include "game/core/badges/INotificationService.h"
#include "game/core/badges/INotifier.h"
#include "game/online/SaveProgress.h"
#include "game/online/account/IAuthService.h"
#include "game/online/account/OnlineErrorCode.h"
#include "game/online/configuration/IRemoteConfigService.h"
#include "game/ui/framework/Utils.h"
#include "game/ui/framework/badges/NotificationIconUI.h"
#include "game/ui/framework/buttons/ButtonWithFeedbacks.h"
#include "game/ui/framework/navigator/ScreensActivityTracker.h"
#include "game/ui/framework/popups/IErrorPopUpUIService.h"
#include "game/ui/screens/collectables/ICollectablesUIService.h"
#include "game/ui/screens/heroes/IHeroesScreenUIService.h"
#include "game/ui/screens/inventory/IInventoryUIService.h"
#include "game/ui/screens/login/IDailyLoginUIService.h"
#include "game/ui/screens/map/IMapUIService.h"
#include "game/ui/screens/matchmaking/IMultiplayerMenuUIService.h"
#include "game/ui/screens/missions/IDailyMissionsUIService.h"
#include "game/ui/screens/pass/ITumbraPassUIService.h"
#include "game/ui/screens/patrol/IPatrolUIService.h"
#include "game/ui/screens/player/IPlayerInfoUIService.h"
#include "game/ui/screens/ranking/IRankUIService.h"
#include "game/ui/screens/settings/ISettingsUIService.h"
#include "game/ui/screens/shop/ICashShopUIService.h"
#include "game/ui/screens/upgrades/IUpgradesUIService.h"
#include "game/ui/screens/wheel/IFortuneWheelUiService.h"

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<HubUIController> registration("HubUIController");

std::string Name(AuthState state)
{
    return std::string(NameOf(state));
}

} // namespace

void HubUIController::Describe(Fields& f)
{
    UIScreenController::Describe(f);
    f("buttonsCanvasGroup", buttonsCanvasGroup)("buttonsParent", buttonsParent);
    f("levelText", levelText)("expText", expText)("nameText", nameText)("localizedExpText", localizedExpText);
    f("expBar", expBar);
    f("story", story)("battle", battle)("store", store)("theOne", theOne)("theOneBadge", theOneBadge)(
        "mail", mail)("playerInfo", playerInfo);
    f("inventory", inventory)("upgrade", upgrade)("collection", collection)("ranking", ranking);
    f("settings", settings)("dailyMissions", dailyMissions)("dailyLoginRewards", dailyLoginRewards);
    f("fortuneWheel", fortuneWheel)("patrol", patrol)("tumbraPass", tumbraPass)("heroes", heroes)("cheats",
                                                                                                  cheats);
    f("NotificationTypes", notificationTypes)("sideMenuNotifications", sideMenuNotifications);
    f("buttonsMenuInFeedbacks", buttonsMenuInFeedbacks)("buttonsMenuOutFeedbacks", buttonsMenuOutFeedbacks);
    f("loggedInColor", loggedInColor)("loggedOutColor", loggedOutColor);
    f("displayNameAuthNotification", displayNameAuthNotification)("displayNameBackground",
                                                                  displayNameBackground);
    f("displayNameButton", displayNameButton)("authBlockingGameObject", authBlockingGameObject);
    f("hideDisplayNameIfNotLoggedIn", hideDisplayNameIfNotLoggedIn);
    f("soloAuthStateMessageAndroid", soloAuthStateMessageAndroid);
    f("soloFailedAuthStateMessageAndroid", soloFailedAuthStateMessageAndroid);
    f("forceQuitAuthStateMessage", forceQuitAuthStateMessage);
    f("forceQuitGenericAuthStateMessage", forceQuitGenericAuthStateMessage);
}

void HubUIController::OnStart()
{
    ServiceProvider::AddOrReplaceService<IHubUIService>(this);
    EnableMenuWithFeedbacks(false, false);
    BindButtons();
    const bool hasCheats = Service<IGameTransitions>().CheatsOn();
    cheats->Object().SetActive(hasCheats);
    if (hasCheats) {
        Instantiate("CheatPanel", parent.Get());
        Instantiate("DeveloperTools", &FindInParents<Canvas>()->Object()); // they stay when the hub goes
    }
}

// The callbacks look up their services at the click, so a screen has to be registered only by
// then, and a service replaced meanwhile is picked up.
void HubUIController::BindButtons()
{
    SetupModeSelectionButtons([this] { Show(Service<IMapUIService>().GetController()); },
                              [this] { Show(Service<IMultiplayerMenuUIService>().GetController()); });
    theOne->AddListenerBeforeFeedbacks(this, &HubUIController::OnTheOneButton);
    settings->AddListenerBeforeFeedbacks(this,
                                         [this] { Show(Service<ISettingsUIService>().GetController()); });
    inventory->AddListenerBeforeFeedbacks(this,
                                          [this] { Show(Service<IInventoryUIService>().GetController()); });
    ShowAsRead<ICashShopUIService>(*store, NotificationType::STORE);
    ranking->AddListenerBeforeFeedbacks(this, [this] { Show(Service<IRankUIService>().GetController()); });
    displayNameButton->Clicked.Add(this, &HubUIController::OnDisplayNameButton);

    upgrade->AddListenerBeforeFeedbacks(this,
                                        [this] { Show(Service<IUpgradesUIService>().GetController()); });
    dailyMissions->AddListenerBeforeFeedbacks(
        this, [this] { Show(Service<IDailyMissionsUIService>().GetController()); });
    ShowAsRead<ICollectablesUIService>(*collection, NotificationType::COLLECTION);
    ShowAsRead<IDailyLoginUIService>(*dailyLoginRewards, NotificationType::DAILY_LOGIN);
    ShowAsRead<IFortuneWheelUiService>(*fortuneWheel, NotificationType::FORTUNE_WHEEL);
    ShowAsRead<IPatrolUIService>(*patrol, NotificationType::PATROL);
    ShowAsRead<ITumbraPassUIService>(*tumbraPass, NotificationType::TUMBRA_PASS);

    playerInfo->AddListenerBeforeFeedbacks(this,
                                           [this] { Show(Service<IPlayerInfoUIService>().GetController()); });
    heroes->AddListenerBeforeFeedbacks(this,
                                       [this] { Show(Service<IHeroesScreenUIService>().GetController()); });
    mail->AddListenerBeforeFeedbacks(this, [this] { ConsumeAll(NotificationType::MAIL); });
}

// Opening the screen answers the badges of its kind.
template <class Screen> void HubUIController::ShowAsRead(ButtonWithFeedbacks& button, NotificationType badges)
{
    // The type is captured by value because the callback outlives this call. Its notifications are
    // consumed before the move to the screen.
    button.AddListenerBeforeFeedbacks(this, [this, badges] {
        ConsumeAll(badges);
        Show(Service<Screen>().GetController());
    });
}

void HubUIController::Show(IUIScreenController& screen)
{
    ScreensActivityTracker::Instance()->MoveForward({.targetScreen = screen});
}

void HubUIController::SetupModeSelectionButtons(std::function<void()> OnSinglePlayer,
                                                std::function<void()> OnMultiPlayer)
{
    story->AddListenerBeforeFeedbacks(this, std::move(OnSinglePlayer));
    battle->AddListenerBeforeFeedbacks(this, std::move(OnMultiPlayer));
}

void HubUIController::OnDestroyed()
{
    // The hub may be destroyed without Leave having run, and the service may be gone by then,
    // hence the lookup that can give null.
    if (auto* notifications = ServiceProvider::FindService<INotificationService>())
        notifications->UnregisterHandler(*this);
}

void HubUIController::BeforeFeedbacks(bool isIn)
{
    if (isIn)
        Arrive();
    else
        Leave();
}

void HubUIController::Arrive()
{
    // A sign-in left halfway could have kept the blocker on, so each arrival starts without it.
    authBlockingGameObject->SetActive(false);
    auto& notifications = Service<INotificationService>();
    notifications.RegisterHandler(*this);
    SaveProgress();

    auto& account = Service<IAuthService>();
    const AuthState state = account.GetAuthState();
    // The handler is called by hand for the present state, as the subscription below is there for
    // later changes.
    OnAuthStateChanged(state);
    account.OnAuthStateChanged().Add(this, &HubUIController::OnAuthStateChanged);
    displayNameBackground->SetActive(!hideDisplayNameIfNotLoggedIn || state == AuthState::SIGNED_IN_FULL);

    auto& configuration = Service<IRemoteConfigService>();
    configuration.OnRemoteConfigUpdated().Add(this, &HubUIController::OnRemoteConfigUpdated);
    // Must follow the sign-in handler: both set the battle button, and here the stricter test has
    // the last word. With a full sign-in and MPAvailable false, the first turns the button on and
    // this turns it off. The code 0 makes the cached configuration count as a good answer.
    OnRemoteConfigUpdated(0, configuration.RemoteGameConfigCached());

    // Badges may be left over from the last visit, so they are cleared first; then each pending
    // notifier is treated as if it had just arrived.
    for (const NotificationType type : notificationTypes)
        ShowBadge(type, false);
    theOneBadge->Enable(false);
    for (INotifier* notifier : notifications.GetAllNotifications(notificationTypes))
        OnNewNotification(*notifier);
}

// Takes back what Arrive registered, so the hub does not react while it is away; Arrive reads the
// current state again on return.
void HubUIController::Leave()
{
    Service<INotificationService>().UnregisterHandler(*this);
    EnableMenuWithFeedbacks(false, false);
    Service<IRemoteConfigService>().OnRemoteConfigUpdated().Remove(this,
                                                                   &HubUIController::OnRemoteConfigUpdated);
    Service<IAuthService>().OnAuthStateChanged().Remove(this, &HubUIController::OnAuthStateChanged);
}

void HubUIController::OnAuthStateChanged(AuthState state)
{
    Log::Info("Hub auth ~ on auth state changed " + Name(state));
    // Only the full sign-in opens battle and ranking here. In the other states the name button
    // becomes usable instead, as the way to sign in.
    const bool isFull = state == AuthState::SIGNED_IN_FULL;
    battle->SetButtonInteractable(isFull);
    ranking->SetButtonInteractable(isFull);
    displayNameAuthNotification->SetActive(!isFull);
    displayNameButton->SetInteractable(!isFull);
    nameText->SetColor(isFull ? loggedInColor : loggedOutColor);
}

void HubUIController::OnRemoteConfigUpdated(int code, const RemoteGameConfig& config)
{
    if (code != 0) // a lost answer says nothing about matches
        return;
    // All the conditions must hold: a versionCode of 0, for one, keeps the button off even if
    // MPAvailable is true.
    battle->SetButtonInteractable(Service<IAuthService>().GetAuthState() == AuthState::SIGNED_IN_FULL &&
                                  config.isLatest && config.MPAvailable && config.versionCode > 0);
}

// Badges

void HubUIController::ShowBadge(NotificationType type, bool shown)
{
    // Several icons may carry the same type, so the search does not stop at the first match and
    // they switch together.
    for (NotificationIconUI* badge : Object().FindAllInChildren<NotificationIconUI>())
        if (badge->notification == type)
            badge->Enable(shown);
}

void HubUIController::OnNewNotification(INotifier& notifier)
{
    const NotificationType type = notifier.Type();
    ShowBadge(type, true);
    // The kinds in sideMenuNotifications also light the badge of the button that opens the side
    // menu, so they are noticed while the menu is closed.
    if (std::find(sideMenuNotifications.begin(), sideMenuNotifications.end(), type) !=
        sideMenuNotifications.end())
        theOneBadge->Enable(true);
}

void HubUIController::OnNotificationRemoved(INotifier& notifier)
{
    ShowBadge(notifier.Type(), false);
    // Asks the service afresh instead of just switching off: if notifiers of two side menu kinds
    // were pending and one goes, this badge stays on.
    theOneBadge->Enable(!Service<INotificationService>().GetAllNotifications(sideMenuNotifications).empty());
}

void HubUIController::ConsumeAll(NotificationType type)
{
    for (INotifier* notifier : Service<INotificationService>().GetAllNotifications(type))
        notifier->ConsumeNotification();
}

// The side menu

void HubUIController::OnTheOneButton()
{
    EnableMenuWithFeedbacks(!isButtonsMenuActive, true);
}

void HubUIController::EnableMenuWithFeedbacks(bool enable, bool playFeedbacks)
{
    // The buttons are locked at every change, and only the callback of an animated opening unlocks
    // them, so a closed menu does not answer.
    buttonsCanvasGroup->SetInteractable(false);
    isButtonsMenuActive = enable;
    // An opening still under way has to stop, or its callback could unlock the buttons after the
    // menu was closed again.
    buttonsRoutine.Stop();
    if (!playFeedbacks) {
        buttonsParent->SetLocalScale(Vec3(enable ? 1.0f : 0.0f));
        return;
    }
    (enable ? buttonsMenuOutFeedbacks : buttonsMenuInFeedbacks)->Stop();
    // Closing needs no callback, because the buttons are to stay locked.
    if (!enable) {
        Utils::PlayInRealTime(buttonsMenuOutFeedbacks);
        return;
    }
    const auto unlock = [this] { buttonsCanvasGroup->SetInteractable(true); };
    buttonsRoutine = StartRoutine(Utils::TransitionRoutine(buttonsMenuInFeedbacks, unlock));
}

// The player's name and level

void HubUIController::SetNameText(const std::string& text)
{
    nameText->SetText(PlainText(text));
}

void HubUIController::UpdateExpBar(int currentExp, int nextLevelExp, int level)
{
    levelText->SetText(std::to_string(level));
    expText->SetText(localizedExpText, {currentExp, nextLevelExp});
    // With 150 of 600 points the bar gets 0.25. A nextLevelExp of zero or less gives a full bar
    // and avoids a division by zero.
    expBar->SetValue(nextLevelExp > 0 ? static_cast<float>(currentExp) / static_cast<float>(nextLevelExp)
                                      : 1);
}

void HubUIController::OnDisplayNameButton()
{
    auto& account = Service<IAuthService>();
    const AuthState state = account.GetAuthState();
    Log::Info("Hub auth ~ on display name button " + Name(state));
    if (state == AuthState::SIGNED_IN_FULL)
        return EndSignIn();
    // From here the blocker and the manual flag belong to the dialogue, and EndSignIn takes both
    // back. A new way out that lets the player go on must call it too, or the hub stays blocked.
    authBlockingGameObject->SetActive(true);
    account.SetIsManuallyLoggingIn(true);
    // A player who is signed out can only quit; in the remaining states he may sign in, or ignore
    // the offer and go on.
    if (state == AuthState::SIGNED_OUT)
        return OfferOnlyToQuit(forceQuitGenericAuthStateMessage);
    Service<IErrorPopUpUIService>().ShowDoubleButton(
        soloAuthStateMessageAndroid, ButtonMessageType::OK, [this] { SignIn(); }, ButtonMessageType::IGNORE,
        [this] { EndSignIn(); }, true);
}

void HubUIController::SignIn()
{
    Service<IAuthService>().TrySignInWithMobileProviderAndCheckLinked(
        [this](int code, AuthState state) { OnSignInResult(code, state); });
}

// The state alone decides; the code goes only to the log. A full sign-in ends the dialogue, signed
// out offers only to quit, and anything else offers another SignIn, whose result comes back here,
// so the player can retry without limit.
void HubUIController::OnSignInResult(int code, AuthState state)
{
    Log::Info("Hub auth ~ on display name result " + NameOfCode(code) + " state " + Name(state));
    if (state == AuthState::SIGNED_IN_FULL)
        return EndSignIn();
    // The flag is set again before the next question, so that it holds for a retry even if the
    // attempt has changed it.
    Service<IAuthService>().SetIsManuallyLoggingIn(true);
    if (state == AuthState::SIGNED_OUT)
        return OfferOnlyToQuit(forceQuitAuthStateMessage);
    Service<IErrorPopUpUIService>().ShowDoubleButton(
        soloFailedAuthStateMessageAndroid, ButtonMessageType::RETRY, [this] { SignIn(); },
        ButtonMessageType::IGNORE, [this] { EndSignIn(); }, true);
}

// Takes back both steps of OnDisplayNameButton together. It may also run when neither was taken,
// as for a player who is already fully signed in.
void HubUIController::EndSignIn()
{
    authBlockingGameObject->SetActive(false);
    Service<IAuthService>().SetIsManuallyLoggingIn(false);
}

void HubUIController::OfferOnlyToQuit(const LocalizedText& message)
{
    // Neither the blocker nor the flag is lifted here, since the one button quits the game.
    Service<IErrorPopUpUIService>().ShowSingleButton(
        message, ButtonMessageType::QUIT, [this] { GetWorld().Quit(); }, false);
}

} // namespace Tovak
