#pragma once

#include "game/online/DirtyStatus.h"
#include "game/online/SaveCategory.h"
#include "game/online/SaveKey.h"

#include <string>

namespace Tovak {

// A service whose state outlives a run. It registers once with the save service, before the
// save is loaded. SavedRecord does what is the same for all.
class ISaveable
{
public:
    virtual ~ISaveable() = default;
    virtual Tovak::SaveCategory SaveCategory() const = 0;
    virtual SaveKey Key() const = 0;
    virtual DirtyStatus Status() const = 0;
    // Sets the status to PEDDING and gives the record as JSON text.
    virtual std::string GetSaveData() = 0;
    // An empty text means that nothing is stored: the record keeps or takes its defaults.
    virtual void OnLoad(const std::string& saveData) = 0;
    virtual void OnSaveCompleted(bool success) = 0;
};

} // namespace Tovak
