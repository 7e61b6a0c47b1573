#pragma once

#include "game/online/ISaveable.h"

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
    virtual std::string WriteSave() = 0;
    void SetDirty() { status_ = DirtyStatus::DIRTY; }

private:
    DirtyStatus status_ = DirtyStatus::CLEAR;
};

} // namespace Tovak
