#pragma once

#include "engine/scene/Component.h"
#include "engine/text/Localization.h"
#include "game/online/ISaveService.h"
#include "game/online/SaveKey.h"
#include "game/online/save/SaveRegistry.h"

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace Tovak {

struct InnerDataSave;

// Keeps all records in the signed-in player's data on the backend, in one piece: a save holds them all
// or does not happen. It writes only over a save that it loaded, so that a failed load or another
// account never costs anybody his progress, nor does a game that was left open while he went on elsewhere.
class BackendSaveService : public Engine::Component, public ISaveService
{
public:
    BackendSaveService();
    void Describe(Engine::Fields& fields) override;

    OnlineServiceType ServiceType() const override { return OnlineServiceType::SAVE; }
    SaveServiceType Type() const override { return SaveServiceType::REMOTE; }
    bool IsInitialized() const override { return InitializedStatusCode_ == 2; }
    int InitializedStatusCode() const override { return InitializedStatusCode_; }
    void Init() override;
    Engine::Event<const OnlineServiceRequestInitEventArgs&>& OnInitSucceed() override { return initSucceed_; }
    Engine::Event<const OnlineServiceRequestInitEventArgs&>& OnInitFailed() override { return initFailed_; }

    void Register(ISaveable& saveable) override;
    void Unregister(ISaveable& saveable) override;
    void Load(std::function<void(LoadOperationResult)> OnLoadOperationResult) override;
    void Save(std::function<void(SaveOperationResult)> OnSaveOperationResult) override;
    void DeleteSave(std::function<void(bool)> OnCompleted) override;
    Engine::Event<SaveOperationResult>& OnSaveCompletedGlobal() override { return saveCompletedGlobal_; }

private:
    using Listener = std::function<void(SaveOperationResult)>;
    struct Caller
    {
        Listener callback;
        Listener global; // those who listened to all saves when he called
    };
    using Callers = std::shared_ptr<std::vector<Caller>>;
    using PlayerData = std::map<std::string, std::string>;

    LoadOperationResult Restore(const PlayerData& playerData);
    void Deliver(ISaveable& record, const std::string& text);

    bool SetUnreadAside();            // false when there is no room for it
    std::optional<PlayerData> Pack(); // none when it is too long
    InnerDataSave CollectRecords();
    std::string NextHeader();
    void Write(PlayerData entries, std::function<void(int code)> OnResult);
    void OnWritten(const Callers& callers, int code);
    static void Report(const std::vector<Caller>& callers, SaveOperationResult result);

    void ShowUnavailable(const Callers& callers, const Engine::LocalizedText& message);
    void CloseUnavailable();
    void ShowOvertaken();
    void SaveAgain(const Callers& callers);
    Engine::Routine Retry(Callers callers);
    Engine::Routine RetryUnasked(Callers callers);

    Engine::LocalizedText failedSaveMessage, diskFullMessage, overtakenMessage;
    int delayBetweenRetries = 2; // seconds of real time

    SaveRegistry saveables;
    std::optional<std::string> player_; // whose save the records hold; none before it is loaded
    std::string header_;                // the last one read or written
    std::string loadedId_;              // of the save that the records were restored from
    const std::string run_;             // begins the id of every save that this game writes
    int writes_ = 0;
    std::map<SaveKey, std::string> unclaimed_; // stored texts that no record could take
    Callers underWay_;                         // those who wait for the newest write; none without one
    Callers unasked_;                          // those of the latest write that no player asked for
    Engine::RoutineHandle nextUnasked_;
    int unavailableShowing_ = 0; // the error pop-up's showing that is ours
    int overtakenShowing_ = 0;

    int InitializedStatusCode_ = 0;
    Engine::Event<const OnlineServiceRequestInitEventArgs&> initSucceed_, initFailed_;
    Engine::Event<SaveOperationResult> saveCompletedGlobal_;
};

} // namespace Tovak
