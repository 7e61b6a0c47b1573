#pragma once

#include "game/online/ISaveService.h"

namespace Tovak {

// For records that a match server has and keeps for nobody.
class NoSaves : public ISaveService
{
public:
    void Register(ISaveable&) override {}
    void Unregister(ISaveable&) override {}
    void Load(std::function<void(LoadOperationResult)>) override {}
    void Save(std::function<void(SaveOperationResult)>) override {}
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
