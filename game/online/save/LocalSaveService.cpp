/*
 * Stores each registered record as a compressed file of its own, named after its key, in a folder
 * that the constructor creates. Loading and saving run to their end before they return and give
 * their result through the callback. The two share unread_: a load marks the keys whose files
 * failed, and a later save uses the marks to spare such a file or to keep it aside before writing
 * over it.
 */
#include "game/online/save/LocalSaveService.h"

#include "engine/content/EnumNames.h"
#include "engine/files/Files.h"
#include "engine/log/Log.h"
#include "game/core/TypeName.h"
#include "game/online/ISaveable.h"
#include "game/online/save/CompressionUtils.h"

#include <filesystem>

using namespace Engine;

namespace Tovak {

LocalSaveService::LocalSaveService() : folder_(Files::DataFolder() + "/" + SAVES_DIRECTORY)
{
    std::filesystem::create_directories(folder_);
}

void LocalSaveService::Register(ISaveable& saveable)
{
    // Add returns the record that already holds the place, so anything but null means that this
    // one was refused.
    if (saveables.Add(saveable))
        Log::Error("Failed to register saveable " + FullNameOf(typeid(saveable)));
}

void LocalSaveService::Unregister(ISaveable& saveable)
{
    saveables.Remove(saveable);
}

std::string LocalSaveService::PathOf(SaveKey key) const
{
    return folder_ + "/" + std::string(NameOf(key)) + SAVE_FILE_ENDING;
}

void LocalSaveService::Load(std::function<void(LoadOperationResult)> OnLoadOperationResult)
{
    auto outcome = LoadOperationResult::SUCCESS;
    try {
        // Records without a usable text get an empty one, after the stored texts have been handed
        // out. A damaged file alone still counts as SUCCESS; an exception from one of these empty
        // loads makes it FAIL.
        SaveRegistry::Records unloaded;
        for (ISaveable* record : saveables.All())
            if (!LoadFile(*record))
                unloaded.push_back(record);
        for (ISaveable* record : unloaded)
            record->OnLoad("");
    } catch (...) {
        Log::Failure("Local load", std::current_exception());
        outcome = LoadOperationResult::FAIL;
    }
    if (OnLoadOperationResult)
        OnLoadOperationResult(outcome);
}

bool LocalSaveService::LoadFile(ISaveable& record)
{
    const std::string path = PathOf(record.Key());
    if (!std::filesystem::exists(path))
        return false;
    try {
        const auto encoded = Files::Read(path);
        if (!encoded)
            throw std::runtime_error("the file can't be read");
        // A blank file counts as nothing stored and isn't marked as unread.
        if (encoded->find_first_not_of(" \t\r\n") == encoded->npos)
            return false;
        record.OnLoad(CompressionUtils::DecompressString(*encoded));
        return true;
    } catch (...) {
        // OnLoad runs inside the try as well, so a text that the record itself rejects is treated
        // like a damaged file, and the record is loaded again with an empty text.
        Log::Failure(path, std::current_exception());
        unread_.insert(record.Key());
        return false;
    }
}

void LocalSaveService::Save(std::function<void(SaveOperationResult)> OnSaveOperationResult)
{
    const auto listeners = saveCompletedGlobal_.Listeners();
    auto outcome = SaveOperationResult::SUCCESS;
    SaveRegistry::Records taken;
    try {
        for (const auto& [category, records] : saveables.Categories()) {
            const auto isDirty = [](const ISaveable* record) {
                return record->Status() == DirtyStatus::DIRTY;
            };
            // One dirty record brings its whole category along: with one of three changed, all
            // three files are written.
            if (std::none_of(records.begin(), records.end(), isDirty))
                continue;
            for (ISaveable* record : records) {
                // Such a record doesn't hold what its file does. Until it changes itself, a dirty
                // neighbour must not cause its file to be replaced.
                if (unread_.contains(record->Key()) && !isDirty(record))
                    continue;
                // Noted before the write, so that a record whose write fails hears of it too. If
                // the second of three fails, the first two are told of the failure and the third
                // is not called.
                taken.push_back(record);
                Write(*record);
            }
        }
    } catch (const std::exception& error) {
        Log::Error("Local save failed! " + std::string(error.what()));
        outcome = SaveOperationResult::FAIL;
    }
    for (ISaveable* record : taken)
        record->OnSaveCompleted(outcome == SaveOperationResult::SUCCESS);
    if (OnSaveOperationResult)
        OnSaveOperationResult(outcome);
    listeners(outcome);
}

void LocalSaveService::Write(ISaveable& record)
{
    const std::string path = PathOf(record.Key());
    // erase returns 1 only for a marked key, so the unreadable file is put aside before the first
    // write over it and not at later ones.
    if (unread_.erase(record.Key()))
        Files::KeepAside(path);
    if (!Files::Write(path, CompressionUtils::CompressString(record.GetSaveData())))
        throw std::runtime_error(path + " can't be written");
}

void LocalSaveService::DeleteSave(std::function<void(bool)> OnCompleted)
{
    for (const ISaveable* record : saveables.All()) {
        // With an error code remove doesn't throw, so a record without a file doesn't keep the
        // others from being deleted.
        std::error_code missing;
        std::filesystem::remove(PathOf(record->Key()), missing);
    }
    if (OnCompleted)
        OnCompleted(true);
}

} // namespace Tovak
