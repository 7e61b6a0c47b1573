/*
 * Gathers the registered records into one compressed bundle, writes it to the player's data at the
 * backend and hands the texts back to the records on loading. A load must succeed, or find no
 * save, before the first write, because Write refuses a player whose save was not loaded. Each
 * save has a shared list of callers, and underWay_ points to the newest, which alone decides about
 * pop-ups and retries. Texts that no record could read wait in unclaimed_ and are written back
 * unchanged.
 */
#include "game/online/save/BackendSaveService.h"

#include "backend/Client.h"
#include "engine/content/Json.h"
#include "engine/files/Files.h"
#include "engine/log/Log.h"
#include "engine/scene/World.h"
#include "game/core/ServiceProvider.h"
#include "game/core/TypeName.h"
#include "game/online/BackendConnection.h"
#include "game/online/ISaveable.h"
#include "game/online/account/IAuthService.h"
#include "game/online/account/OnlineErrorCode.h"
#include "game/online/save/CompressionUtils.h"
#include "game/online/save/InnerDataSave.h"
#include "game/online/save/SaveEntries.h"
#include "game/ui/framework/popups/IErrorPopUpUIService.h"

#include <random>

using namespace Engine;

namespace Tovak {

namespace {

const RegisterComponent<BackendSaveService> registration("BackendSaveService");

// Beside the save: which one it is, so that no game writes over one that it does not know.
constexpr const char* SAVE_ID_KEY = "save_id";

constexpr float UnaskedRetryPause = 15; // seconds of real time

// Truly random: games with the same seed are still two games.
std::string NewRun()
{
    // Two draws fill the upper and lower 32 bits. The dash ends the number, so that run "12-" is
    // not a prefix of an id from run "123-".
    std::random_device random;
    return std::to_string((uint64_t{random()} << 32) + random()) + "-";
}

bool IsDirty(const ISaveable* record)
{
    return record->Status() == DirtyStatus::DIRTY;
}

std::string NameOfRecord(SaveKey key)
{
    return std::string(NameOf(key));
}

void LogFailedWrite(const Backend::Result& result)
{
    Log::Error("On Backend save result error " + NameOfCode(result.code));
    Log::Error(result.message);
    if (result.details.empty())
        return;
    std::string details = "Details count -> " + std::to_string(result.details.size());
    for (const auto& [key, values] : result.details) {
        details += "\n" + key + " ~ ";
        // Compares addresses, not texts, so equal values still get their comma: two values "a"
        // under the key "Data" give "Data ~ a, a".
        for (const std::string& value : values)
            details += (&value == &values.front() ? "" : ", ") + value;
    }
    Log::Error(details);
}

} // namespace

BackendSaveService::BackendSaveService() : run_(NewRun()) {}

void BackendSaveService::Describe(Fields& fields)
{
    fields("failedSaveMessage", failedSaveMessage)("diskFullMessage", diskFullMessage);
    fields("overtakenMessage", overtakenMessage)("delayBetweenRetries", delayBetweenRetries);
}

void BackendSaveService::Init()
{
    // Set before the event, so listeners already see the new status.
    InitializedStatusCode_ = 2;
    initSucceed_({*this});
}

void BackendSaveService::Register(ISaveable& saveable)
{
    // The record that came first for a key stays; the second is only logged.
    if (const ISaveable* registered = saveables.Add(saveable))
        Log::Error("Failed to register saveable " + FullNameOf(typeid(saveable)) +
                   " Cat exists -> True saveables contain entryTrue => " + FullNameOf(typeid(*registered)));
}

void BackendSaveService::Unregister(ISaveable& saveable)
{
    saveables.Remove(saveable);
}

void BackendSaveService::Load(std::function<void(LoadOperationResult)> OnLoadOperationResult)
{
    // Taken now and kept with the request, since another player could be signed in when the answer
    // comes.
    const std::string player = Service<IAuthService>().GetUserUID();
    const auto answer = [this, player, OnLoadOperationResult](const Backend::Result& result,
                                                              const Backend::DataEntries& data) {
        auto outcome = LoadOperationResult::FAIL;
        if (result.Succeeded())
            outcome = Restore(data.values);
        else {
            Log::Error("ON load error " + result.message);
            Log::Error("Backend save Load failed! with error code -> " + NameOfCode(result.code));
        }
        // Finding no save counts as loaded too. After a failure player_ keeps its old value, so an
        // unread save is not written over.
        if (outcome != LoadOperationResult::FAIL)
            player_ = player;
        if (OnLoadOperationResult)
            OnLoadOperationResult(outcome);
    };
    BackendConnection::Client().Send(Backend::GetPlayerDataRequest{}, WhileAlive(*this, answer));
}

LoadOperationResult BackendSaveService::Restore(const PlayerData& playerData)
{
    std::map<SaveKey, std::string> texts;
    const auto stored = SaveEntries::Join(playerData);
    if (stored) {
        try {
            InnerDataSave bundle;
            // Keys and texts are two parallel lists: three keys with two texts could not be
            // paired, so the whole bundle is refused.
            if (!JsonRecord::Read(CompressionUtils::DecompressString(stored->bundle), bundle) ||
                bundle.saveKeys.size() != bundle.saveData.size())
                throw std::runtime_error("not a save bundle");
            texts = bundle.Records();
        } catch (const std::exception& error) {
            Log::Error("Failed to deserialize inner data " + std::string(error.what()));
            // Leaves before header_, loadedId_, unclaimed_ or a record is touched, so a failed
            // load changes nothing.
            return LoadOperationResult::FAIL;
        }
        header_ = stored->header;
    }
    const auto id = playerData.find(SAVE_ID_KEY);
    loadedId_ = id == playerData.end() ? "" : id->second;
    // Each text starts as unclaimed, and Deliver strikes it off once its record has read it. What
    // remains belongs to failed or unregistered records.
    unclaimed_ = texts;
    for (ISaveable* record : saveables.All())
        Deliver(*record, texts[record->Key()]);
    return stored ? LoadOperationResult::SUCCESS : LoadOperationResult::NOT_EXISTING;
}

// A record that throws does not stop the others. Its text stays in unclaimed_, because the erase
// comes after OnLoad.
void BackendSaveService::Deliver(ISaveable& record, const std::string& text)
{
    try {
        record.OnLoad(text);
        unclaimed_.erase(record.Key());
    } catch (...) {
        Log::Failure("Failed to load saveable with Key " + NameOfRecord(record.Key()),
                     std::current_exception());
    }
}

void BackendSaveService::Save(std::function<void(SaveOperationResult)> OnSaveOperationResult)
{
    Log::Info("BACKEND SAVE CALLED!");
    // The listeners are taken at the time of the call and told together with this caller's own
    // callback.
    const Caller caller{std::move(OnSaveOperationResult), saveCompletedGlobal_.Listeners()};
    const auto records = saveables.All();
    const auto dirty = std::find_if(records.begin(), records.end(), IsDirty);
    if (dirty == records.end()) {
        Log::Info("Backend save ~ Nothing to save");
        if (underWay_) // it carries the latest changes: its success is this one's
            return underWay_->push_back(caller);
        // With no write running and nothing dirty, the pop-up about a failed save has no more
        // purpose.
        CloseUnavailable();
        return Report({caller}, SaveOperationResult::SUCCESS);
    }
    Log::Info("Save is Dirty--> " + NameOfRecord((*dirty)->Key()));

    const auto callers = std::make_shared<std::vector<Caller>>(1, caller);
    // Set before anything can fail, because OnWritten offers help only for the list that underWay_
    // points to. An earlier write still in flight loses that role but reports to its own callers.
    underWay_ = callers;
    if (!SetUnreadAside())
        return OnWritten(callers, Backend::DiskFull);
    std::optional<PlayerData> entries;
    try {
        entries = Pack();
    } catch (...) {
        Log::Failure("Backend save", std::current_exception());
    }
    // A bundle that could not be packed ends as InvalidRequest, which starts no retry, unlike
    // DiskFull above.
    if (entries)
        Write(*entries, [this, callers](int code) { OnWritten(callers, code); });
    else
        OnWritten(callers, Backend::InvalidRequest);
}

// Returns nothing if the bundle is too long even after the second try; the caller also has to
// expect exceptions.
std::optional<BackendSaveService::PlayerData> BackendSaveService::Pack()
{
    header_ = NextHeader();
    const std::string bundle = JsonRecord::Write(CollectRecords());
    auto entries = SaveEntries{header_, CompressionUtils::CompressString(bundle)}.Cut();
    // Tried only when the first result cannot be cut into entries; both tries carry the same
    // header.
    if (!entries)
        entries = SaveEntries{header_, CompressionUtils::CompressString(bundle, true)}.Cut();
    if (entries)
        entries->emplace(SAVE_ID_KEY, run_ + std::to_string(++writes_) + ".");
    else
        Log::Error("Backend save ~ The save is too long for the backend");
    return entries;
}

// What a record could not read goes to a file before anything newer takes its place.
bool BackendSaveService::SetUnreadAside()
{
    for (const ISaveable* record : saveables.All()) {
        const auto unread = unclaimed_.find(record->Key());
        // A record that is not dirty has nothing newer to store, so its old text can stay in the
        // bundle.
        if (unread == unclaimed_.end() || !IsDirty(record))
            continue;
        const std::string file = Files::DataFolder() + "/" + NameOfRecord(record->Key()) + ".json";
        if (!Files::Write(file, unread->second))
            return false;
        Files::KeepAside(file);
        // From now on CollectRecords takes the record's own data. The loop walks the records, not
        // this map, so erasing does not disturb it.
        unclaimed_.erase(unread);
    }
    return true;
}

// Every record is written, and what nobody could read stays as it was stored.
InnerDataSave BackendSaveService::CollectRecords()
{
    InnerDataSave bundle;
    // A copy, because unclaimed_ itself must survive for the next save.
    auto ownerless = unclaimed_;
    for (ISaveable* record : saveables.All()) {
        const SaveKey key = record->Key();
        ownerless.erase(key);
        const auto unread = unclaimed_.find(key);
        // A record that failed to load and has not changed since passes on its stored text instead
        // of its own state, which would wipe out the old data.
        bundle.Add(key, unread == unclaimed_.end() ? record->GetSaveData() : unread->second);
    }
    for (const auto& [key, text] : ownerless)
        bundle.Add(key, text);
    return bundle;
}

// Draws again until the header differs from the previous one, so two saves in a row never share
// it.
std::string BackendSaveService::NextHeader()
{
    std::string header;
    do {
        header.clear();
        while (header.size() < SaveEntries::HEADER_SAVE_SIZE)
            header += static_cast<char>('0' + GetWorld().GetRandom().Int(0, 10));
    } while (header == header_);
    return header;
}

void BackendSaveService::Write(PlayerData entries, std::function<void(int code)> OnResult)
{
    const auto& auth = Service<IAuthService>();
    if (auth.GetAuthState() == AuthState::SIGNED_OUT)
        return OnResult(Backend::NotAuthenticated);
    // The ids differ if the player changed after the load or no load went through; writing then
    // would put one player's records over another's, or over a save nobody has read.
    if (auth.GetUserUID() != player_) {
        Log::Error("Backend save ~ This player's save was not loaded, so it is not written over");
        return OnResult(Backend::NotAuthenticated);
    }
    const auto answer = [OnResult](const Backend::Result& result) {
        if (result.Succeeded())
            Log::Info("On Backend save result success");
        else
            LogFailedWrite(result);
        OnResult(result.code);
    };
    // Whatever this game wrote itself it knows, even when the answer was lost.
    Backend::DataCondition known{SAVE_ID_KEY, {run_}};
    // An empty prefix fits any id, so it must not join the list.
    if (!loadedId_.empty())
        known.startsWithOneOf.push_back(loadedId_);
    BackendConnection::Client().Send(
        Backend::UpdatePlayerDataRequest{std::move(entries), {}, std::move(known)},
        WhileAlive(*this, answer));
}

void BackendSaveService::OnWritten(const Callers& callers, int code)
{
    const bool success = code == Backend::Success;
    Log::Info(std::string("ON save completed ") + (success ? "SUCCESS" : "FAIL") + " err " +
              NameOfCode(code));
    if (underWay_ == callers) { // otherwise a later write decides: it holds what changed since
        // Let go before records and callers are told, so a Save made from their callbacks starts
        // its own write instead of joining a finished one.
        underWay_.reset();
        const bool mayHelpToWait = code == Backend::ServiceUnavailable || code == Backend::DiskFull;
        // True only for the write that RetryUnasked started: if it fails for the same kind of
        // reason, the pop-up already on screen is not opened again.
        const bool isQuiet = mayHelpToWait && callers == unasked_; // the pop-up stays as it is
        if (!isQuiet)
            CloseUnavailable();
        for (ISaveable* record : saveables.All())
            record->OnSaveCompleted(success);
        // Must come after CloseUnavailable, which stops this very routine.
        if (mayHelpToWait)
            nextUnasked_ = StartRoutine(RetryUnasked(callers));
        // Offers the choice at once, while the unasked retry waits in the background; whichever
        // save succeeds first closes the pop-up.
        if (mayHelpToWait && !isQuiet)
            ShowUnavailable(callers, code == Backend::DiskFull ? diskFullMessage : failedSaveMessage);
        if (code == Backend::DataChanged)
            ShowOvertaken();
    }
    Report(*callers, success ? SaveOperationResult::SUCCESS : SaveOperationResult::FAIL);
}

// A caller can hear more than one result: FAIL now, and another once a retry ends. The list is no
// longer underWay_, so a Save from a callback cannot grow it during the loop.
void BackendSaveService::Report(const std::vector<Caller>& callers, SaveOperationResult result)
{
    for (const Caller& caller : callers) {
        if (caller.callback)
            caller.callback(result);
        caller.global(result);
    }
}

void BackendSaveService::DeleteSave(std::function<void(bool)> OnCompleted)
{
    // Always answers false and leaves the stored save as it is.
    Log::Error("Delete save isn't supported on backend save provider!");
    if (OnCompleted)
        OnCompleted(false);
}

void BackendSaveService::ShowUnavailable(const Callers& callers, const LocalizedText& message)
{
    Log::Error("ON save service unavialble SHOW ERROR");
    // Without a pop-up service the failure is only logged, and the unasked retry is the one way
    // on.
    auto* popUp = ServiceProvider::FindService<IErrorPopUpUIService>();
    if (!popUp)
        return;
    popUp->ShowDoubleButton(
        message, ButtonMessageType::RETRY,
        WhileAlive(*this, [this, callers] { StartRoutine(Retry(callers)); }), ButtonMessageType::QUIT,
        [] { World::Get().Quit(); }, false);
    // Remembers which showing is ours, so that CloseUnavailable can tell it from someone else's.
    unavailableShowing_ = popUp->Showing();
}

// Nothing that happens here can be kept any more, so the only way on is a new start.
void BackendSaveService::ShowOvertaken()
{
    auto* popUp = ServiceProvider::FindService<IErrorPopUpUIService>();
    // If the message is still on screen, a further refused write does not open it again.
    if (!popUp || (popUp->IsEnabled() && popUp->Showing() == overtakenShowing_))
        return;
    popUp->ShowSingleButton(
        overtakenMessage, ButtonMessageType::QUIT, [] { World::Get().Quit(); }, false);
    overtakenShowing_ = popUp->Showing();
}

// Others use the same pop-up: only the showing that was opened here is closed.
void BackendSaveService::CloseUnavailable()
{
    nextUnasked_.Stop();
    // Reset to 0, which stands for no showing, so a second call closes nothing.
    const int showing = std::exchange(unavailableShowing_, 0);
    auto* popUp = ServiceProvider::FindService<IErrorPopUpUIService>();
    if (showing && popUp && popUp->IsEnabled() && popUp->Showing() == showing)
        popUp->Enable(false);
}

Routine BackendSaveService::Retry(Callers callers)
{
    Service<IErrorPopUpUIService>().DisableButtons(false, true, false);
    Log::Info("save service Retry");
    // Waits before saving, so pressing the button again and again does not send a request each
    // time.
    co_await RealSeconds(delayBetweenRetries);
    SaveAgain(callers);
}

// The player may have put the phone aside.
Routine BackendSaveService::RetryUnasked(Callers callers)
{
    co_await RealSeconds(UnaskedRetryPause);
    // Another save has started during the pause and carries the latest changes, so this one is not
    // needed.
    if (underWay_)
        co_return;
    SaveAgain(callers);
    // Marks the write just started as unasked, which OnWritten uses to keep quiet. It stays null
    // if the save had nothing to write.
    unasked_ = underWay_;
}

void BackendSaveService::SaveAgain(const Callers& callers)
{
    // Passes the new result to the old callbacks only. The global listeners are left out, because
    // Save picks them up itself and they would hear it twice.
    Save([callers](SaveOperationResult result) {
        for (const Caller& caller : *callers)
            if (caller.callback)
                caller.callback(result);
    });
}

} // namespace Tovak
