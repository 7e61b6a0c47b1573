#pragma once

#include "engine/content/Json.h"
#include "game/online/ISaveable.h"

#include <stdexcept>

namespace Tovak {

// The life of a record's status. Call SetDirty whenever saved state changes: a change during a
// write is then kept for the next one.
class SavedRecord : public ISaveable
{
public:
    DirtyStatus Status() const override { return status_; }
    std::string GetSaveData() final
    {
        status_ = DirtyStatus::PEDDING;
        return WriteSave();
    }
    void OnSaveCompleted(bool success) override
    {
        if (status_ == DirtyStatus::PEDDING)
            status_ = success ? DirtyStatus::CLEAR : DirtyStatus::DIRTY;
    }

protected:
    // Raises for a text that can't be read: the save service then keeps it.
    template <class Save> static void Read(const std::string& saveData, Save& save)
    {
        if (!Engine::JsonRecord::Read(saveData, save))
            throw std::runtime_error("the stored record can't be read");
    }

    virtual std::string WriteSave() = 0;
    void SetDirty() { status_ = DirtyStatus::DIRTY; }

private:
    DirtyStatus status_ = DirtyStatus::CLEAR;
};

} // namespace Tovak
