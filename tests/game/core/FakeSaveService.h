#pragma once

#include "game/online/ISaveService.h"
#include "game/online/ISaveable.h"

#include <vector>

namespace Tovak {

// Remembers who registered, and tells when something is to be saved.
struct FakeSaveService : ISaveService
{
    std::vector<ISaveable*> records;
    std::function<void()> OnSave;

    void Register(ISaveable& saveable) override { records.push_back(&saveable); }
    void Unregister(ISaveable& saveable) override { std::erase(records, &saveable); }
    void Load(std::function<void(LoadOperationResult)>) override {}
    void Save(std::function<void(SaveOperationResult)>) override
    {
        if (OnSave)
            OnSave();
    }
    void DeleteSave(std::function<void(bool)>) override {}
    Engine::Event<SaveOperationResult>& OnSaveCompletedGlobal() override { return saved; }
    SaveServiceType Type() const override { return SaveServiceType::LOCAL; }
    OnlineServiceType ServiceType() const override { return OnlineServiceType::SAVE; }
    bool IsInitialized() const override { return true; }
    int InitializedStatusCode() const override { return 2; }
    void Init() override {}
    Engine::Event<const OnlineServiceRequestInitEventArgs&>& OnInitSucceed() override { return inited; }
    Engine::Event<const OnlineServiceRequestInitEventArgs&>& OnInitFailed() override { return inited; }

private:
    Engine::Event<SaveOperationResult> saved;
    Engine::Event<const OnlineServiceRequestInitEventArgs&> inited;
};

} // namespace Tovak
