/*
 * Declares a service that hands out a list of collectable records and saves, by GUID, those that
 * were claimed, together with the state of its badge. Restore and WriteRestored are the two ends
 * of that save, and a claim marks it as out of date.
 */
#pragma once

#include "game/core/badges/Notifier.h"
#include "game/liveops/ICollectablesService.h"
#include "game/online/WaitingRecord.h"

namespace Tovak {

class Collectable;

// Follows the counters for every trophy, and keeps which were claimed.
class CollectablesService : public WaitingRecord, public ICollectablesService, public Notifier
{
public:
    struct CollectableRecordSave
    {
        std::string CollectableGUID;
        bool IsClaimed = false;
        void Describe(Engine::Fields& fields);
    };
    struct CollectablesSave
    {
        std::vector<CollectableRecordSave> recordSaves; // those that were claimed
        bool notification = false;
        void Describe(Engine::Fields& fields);
    };

    CollectablesService();
    void OnStart() override;
    void Describe(Engine::Fields& fields) override;

    // A reference to the service's own list, so a caller that keeps it sees later changes too.
    const std::vector<std::shared_ptr<CollectableRecord>>& Records() const override { return records; }
    void WarmUp() override;

    // The return type is qualified because the method's own name hides the enum inside the class.
    Tovak::SaveCategory SaveCategory() const override { return Tovak::SaveCategory::GENERAL; }
    SaveKey Key() const override { return SaveKey::COLLECTABLES; }

protected:
    void Restore(const std::string& saveData) override;
    std::string WriteRestored() override;

private:
    void OnCompleted(Collectable&);
    void OnClaimed(CollectableRecord&) { SetDirty(); }

    std::vector<std::shared_ptr<Collectable>> collectables;
    std::vector<std::shared_ptr<CollectableRecord>> records;
};

} // namespace Tovak
