/*
 * Holds a record for each trophy, keeps the claims in the save and raises the notification when
 * one is completed. OnStart builds the records, Restore then fills them, and WriteRestored writes
 * them back. Progress isn't in this save: each record works it out again from the counters.
 */
#include "game/liveops/collectables/CollectablesService.h"

#include "engine/content/Fields.h"
#include "engine/content/Json.h"
#include "game/liveops/collectables/Collectable.h"
#include "game/liveops/collectables/CollectableRecord.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<CollectablesService> registration("CollectablesService");
}

CollectablesService::CollectablesService()
    : WaitingRecord(Holds<CollectablesSave>), Notifier(NotificationType::COLLECTION)
{
}

void CollectablesService::OnStart()
{
    // The records must exist before the base class starts, because Restore only fills those that
    // it finds here.
    for (const auto& collectable : collectables) {
        records.push_back(std::make_shared<CollectableRecord>(collectable));
        records.back()->OnCompleted.Add(this, &CollectablesService::OnCompleted);
        records.back()->OnClaimed.Add(this, &CollectablesService::OnClaimed);
    }
    WaitingRecord::OnStart();
}

void CollectablesService::OnCompleted(Collectable&)
{
    Notify();
}

void CollectablesService::WarmUp()
{
    // The empty callback makes this a mere request to load; nobody is told when a picture arrives.
    for (const auto& collectable : collectables)
        collectable->GetSprite({});
}

void CollectablesService::Restore(const std::string& saveData)
{
    CollectablesSave save;
    Engine::JsonRecord::Read(saveData, save); // or nothing
    for (const auto& record : records) {
        const auto entry = std::find_if(save.recordSaves.begin(), save.recordSaves.end(),
                                        [&record](const CollectableRecordSave& saved) {
                                            return saved.CollectableGUID == record->Collectable()->GUID;
                                        });
        // A trophy without an entry, such as a new one, counts as unclaimed but may still turn out
        // completed by its counters.
        record->Restore(entry != save.recordSaves.end() && entry->IsClaimed);
    }
    // Restoring a record raises no OnCompleted, so a notice that was still pending has to come
    // from the save.
    if (save.notification)
        Notify();
}

std::string CollectablesService::WriteRestored()
{
    CollectablesSave save;
    // Only claimed trophies are written, since a missing entry already reads as unclaimed.
    for (const auto& record : records)
        if (record->IsClaimed())
            save.recordSaves.push_back({record->Collectable()->GUID, true});
    save.notification = HasNotification();
    return Engine::JsonRecord::Write(save);
}

void CollectablesService::Describe(Engine::Fields& f)
{
    f("collectables", collectables);
}

void CollectablesService::CollectableRecordSave::Describe(Engine::Fields& f)
{
    f("CollectableGUID", CollectableGUID)("IsClaimed", IsClaimed);
}

void CollectablesService::CollectablesSave::Describe(Engine::Fields& f)
{
    f("recordSaves", recordSaves)("notification", notification);
}

} // namespace Tovak
