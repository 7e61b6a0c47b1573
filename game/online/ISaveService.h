#pragma once

#include "game/online/IOnlineService.h"

#include <functional>

namespace Tovak {

class ISaveable;

enum class LoadOperationResult
{
    SUCCESS,
    FAIL,        // the store was not readable; no record received anything
    NOT_EXISTING // a new player; every record received the empty text
};

enum class SaveOperationResult
{
    SUCCESS,
    FAIL
};

enum class SaveServiceType
{
    LOCAL,
    REMOTE
};

// Loads all records once at the start and writes them when asked.
class ISaveService : public IOnlineService
{
public:
    // Refuses a second record of the same category and key, and logs it.
    virtual void Register(ISaveable& saveable) = 0;
    virtual void Unregister(ISaveable& saveable) = 0;
    virtual void Load(std::function<void(LoadOperationResult)> OnLoadOperationResult = {}) = 0;
    // Writes only when at least one record is dirty; otherwise it succeeds at once.
    virtual void Save(std::function<void(SaveOperationResult)> OnSaveOperationResult = {}) = 0;
    virtual void DeleteSave(std::function<void(bool)> OnCompleted = {}) = 0;
    virtual Engine::Event<SaveOperationResult>& OnSaveCompletedGlobal() = 0;
    virtual SaveServiceType Type() const = 0;
};

} // namespace Tovak
