#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Pause.h"
#include "engine/scene/SceneObject.h"
#include "game/core/ISubscriber.h"
#include "game/core/events/ApplicationEvents.h"
#include "game/online/IOnlineService.h"
#include "game/online/consent/IConsentManager.h"

#include <memory>
#include <string>
#include <utility>
#include <vector>

namespace Engine {
class Button;
}

namespace Tovak {

class BackendErrorMessagesParcer;

// Brings up the online side of the game: sign-in, save and analytics at once, advertising with the
// player's consent. While the network is away it holds the game behind a panel.
class OnlineServicesManager : public Engine::Component, public ISubscriber<OnMainMenuReady>
{
public:
    // In the editor the game runs without an account and saves to local files, unless the manager's
    // switches say otherwise. Set it before the manager is created.
    static void SetInEditor(bool inEditor);
    static bool IsInEditor();
    static OnlineServicesManager* Instance(); // none before it is created

    void OnCreated() override;
    void OnStart() override;
    void OnUpdate() override;
    void OnApplicationQuit() override;
    void Describe(Engine::Fields& fields) override;

    void InitConsentManager();
    IConsentManager* ConsentManager() const { return consentManager_.get(); }
    bool AuthEditorOnStartUp() const { return authEditorOnStartUp_; }
    bool UseRemoveSaveInEditor() const { return useRemoveSaveInEditor_; }

    // Answers when it is known whether the network can be reached; not at all while a check runs.
    void CheckInternet(std::function<void(bool isReachable)> OnResult);
    // The same where pings are not let through: asks the address for a web page.
    void CheckInternetByRequest(std::function<void(bool isReachable)> OnResult);
    void Handler(const void* sender, const OnMainMenuReady& e) override;

private:
    void CreateServices();
    void CreateSaveService();
    IOnlineService* Find(OnlineServiceType type) const;
    void OnServiceInitSucceed(const OnlineServiceRequestInitEventArgs& args);
    void OnServiceInitFailed(const OnlineServiceRequestInitEventArgs& args);
    void OnConsentChanged(bool hasConsent, int age, bool isChild, bool adsTracking, bool supportTracking);

    void CheckAndHandle();
    const std::string& PingAddress() const; // the backend's own server where there is one
    Engine::Routine Ping(std::function<void(bool)> OnResult);
    Engine::Routine Request(std::function<void(bool)> OnResult);
    void OnInternetReachable(bool isReachable);
    bool IsPanelShown() const;
    void ShowPanel(bool shown);

    bool checkForInternet = false;
    std::string pingAddressString;
    float internetTestInterval = 10;
    Engine::Ref<Engine::SceneObject> noInternetPanel;
    Engine::Ref<Engine::Button> noInternetTryAgainButton;
    std::shared_ptr<BackendErrorMessagesParcer> backendErrorMessagesParcer;
    int childAgeLimit = 13;
    bool authEditorOnStartUp_ = false;
    bool useRemoveSaveInEditor_ = false;

    std::unique_ptr<IConsentManager> consentManager_;
    std::vector<std::pair<OnlineServiceType, IOnlineService*>> onlineServices; // in order of their start

    bool startCheckingForInternet = false;
    bool isCheckingForInternet = false;
    float timerInternetCheck = 0;
    bool isInternetReachable = false;
    Engine::Pause pause_; // behind the panel
};

} // namespace Tovak
