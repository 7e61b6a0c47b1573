#pragma once

#include "game/online/ISaveService.h"
#include "game/online/SaveKey.h"
#include "game/online/save/SaveRegistry.h"

#include <set>
#include <string>

namespace Tovak {

// Keeps each record in a file of its own, for working on the game without an account. A change
// rewrites the files of its category.
class LocalSaveService : public ISaveService
{
public:
    static constexpr const char* SAVES_DIRECTORY = "saves";
    static constexpr const char* SAVE_FILE_ENDING = ".save";

    LocalSaveService();

    OnlineServiceType ServiceType() const override { return OnlineServiceType::SAVE; }
    SaveServiceType Type() const override { return SaveServiceType::LOCAL; }
    bool IsInitialized() const override { return true; }
    int InitializedStatusCode() const override { return 2; }
    void Init() override { initSucceed_({*this}); }
    Engine::Event<const OnlineServiceRequestInitEventArgs&>& OnInitSucceed() override { return initSucceed_; }
    Engine::Event<const OnlineServiceRequestInitEventArgs&>& OnInitFailed() override { return initFailed_; }

    void Register(ISaveable& saveable) override;
    void Unregister(ISaveable& saveable) override;
    void Load(std::function<void(LoadOperationResult)> OnLoadOperationResult) override;
    void Save(std::function<void(SaveOperationResult)> OnSaveOperationResult) override;
    void DeleteSave(std::function<void(bool)> OnCompleted) override;
    Engine::Event<SaveOperationResult>& OnSaveCompletedGlobal() override { return saveCompletedGlobal_; }

private:
    std::string PathOf(SaveKey key) const;
    bool LoadFile(ISaveable& record); // false when nothing is stored for it
    void Write(ISaveable& record);    // raises when it can't

    std::string folder_;
    SaveRegistry saveables;
    std::set<SaveKey> unread_; // their files hold what the records could not read
    Engine::Event<const OnlineServiceRequestInitEventArgs&> initSucceed_, initFailed_;
    Engine::Event<SaveOperationResult> saveCompletedGlobal_;
};

} // namespace Tovak
