/*
 * Declares the object that joins the main scene's parts and answers to two interfaces at once.
 * Through IMasterManagerService others ask about the mode, the hero and the camera; through
 * IGameTransitions they ask for the game to move on. Both sides work on the same state machine, so
 * a transition is seen at once by whoever asks for the current state. The screens and the rooms
 * are members held by value and therefore live exactly as long as this object.
 */
#pragma once

#include "engine/scene/Ref.h"
#include "engine/text/Localization.h"
#include "game/campaign/CampaignRoom.h"
#include "game/combat/CombatRoom.h"
#include "game/core/GameStateMachine.h"
#include "game/core/IGameTransitions.h"
#include "game/core/IMasterManagerService.h"
#include "game/core/Singleton.h"
#include "game/items/ItemsRoom.h"
#include "game/liveops/LiveOpsRoom.h"
#include "game/multiplayer/MultiplayerRoom.h"
#include "game/ui/screens/Screens.h"

#include <memory>

namespace Engine {
class Template;
class VirtualCamera;
} // namespace Engine

namespace Tovak {

// These types are held here only through shared_ptr or Ref, so declarations are enough. Code that
// creates one of them needs its full definition.
class CameraImpulseConfig;
class CameraTarget;
class MainMenuGameState;

// The root of the main scene: registers the services, holds the hero for the whole run, drives the
// game's states and turns the screens' buttons into transitions between them.
class MasterGameManager : public Singleton<MasterGameManager>,
                          public IMasterManagerService,
                          public IGameTransitions
{
public:
    // Everything else in the main scene may ask for services when it is created.
    static constexpr int CreationOrder = -1000;

    void OnCreated() override;
    void OnStart() override;
    void OnUpdate() override;
    void OnApplicationPause(bool paused) override;
    void OnApplicationFocus(bool focused) override;
    void OnApplicationQuit() override;
    void Describe(Engine::Fields& fields) override;

    GameMode CurrentGameMode() const override { return currentGameMode; }
    // Only stores the mode; no transition starts from here.
    void SetCurrentGameMode(GameMode mode) override { currentGameMode = mode; }
    void SetSpawnParentTransformAsParent(Engine::SceneObject& object) override;
    // Dereferences the Ref, so virtualCamera must be set before this is called.
    Engine::SceneObject& GetVirtualCamera() const override { return *virtualCamera; }
    // A pointer where the camera is a reference: callers must be ready for there being no hero.
    Engine::SceneObject* Dazu() const override { return dazu.Get(); }

    // Const, so a caller can look at the machine but can't change its state through this
    // reference.
    const GameStateMachine& StateMachine() const { return stateMachine; }
    bool OnlyBossSubMap() const { return onlyBossSubMap; }
    void SetOnlyBossSubMap(bool only) { onlyBossSubMap = only; }

    void OnMapInfoSelected(std::shared_ptr<MapInfo> mapInfo) override;
    void OnNextButton() override;
    void OnReplay() override;
    void OnReturnToHubButtonHandler() override;
    void OnMPGameModeSelected(std::shared_ptr<GameModeConfig> mode) override;
    void OnMultiAgainButton() override;
    void GoToHubState() override;
    // Read straight from the machine, so there is no second copy to keep in step.
    GameStateType CurrentState() const override { return stateMachine.currentStateType; }
    bool CheatsOn() const override { return cheatsOn; }
    void OnStartButton();
    void OnCombatTutorialFinished();
    void ReviveDazu();

    // The refresh rate nearest to 60 Hz, the later one of two as near; 120 without any.
    static int ChooseFrameRate(const std::vector<int>& refreshRates);

private:
    void RegisterServices();
    void InitStateMachine();
    bool IsLoading() const;
    void Load(std::shared_ptr<MapInfo> mapInfo, bool isReplay);
    Engine::Routine CountMinutesPlayed();
    void OnAboutToShowAd() { isAdPause = true; }
    // Takes back the flag that OnAboutToShowAd raised before it was known whether the ad would
    // appear.
    void OnAdFailedToShow() { isAdPause = false; }

    float loadingMinDuration = 2, authDelay = 0.5f, goToHubDelay = 0.5f, loadSaveDelay = 0.5f; // seconds
    Engine::LocalizedText failedToLoadMessageLocalized, failedToLoginMessageLocalized;
    std::shared_ptr<MapInfo> hubMapInfo, combatTutorialMapInfo;
    std::shared_ptr<Engine::Template> dazuTemplate;
    Engine::Ref<CameraTarget> cameraTarget;
    std::shared_ptr<CameraImpulseConfig> cameraImpulseConfig;
    Engine::Ref<Engine::SceneObject> virtualCamera, mainCamera, spawnablesParent;
    Screens screens;
    CombatRoom combat;
    CampaignRoom campaign;
    ItemsRoom items;
    LiveOpsRoom liveOps;
    MultiplayerRoom multiplayer;
    bool testMode = false;
    bool cheatsOn = false, onlyBossSubMap = false;

    Engine::Ref<Engine::SceneObject> dazu;
    GameMode currentGameMode = GameMode::SINGLEPLAYER;
    GameStateMachine stateMachine;
    // Declared after stateMachine, so it is destroyed first: this hold on the menu state is
    // dropped while the machine still exists.
    std::shared_ptr<MainMenuGameState> mainMenu;
    bool firstTimePause = true, isPause = false, isAdPause = false;
};

} // namespace Tovak
