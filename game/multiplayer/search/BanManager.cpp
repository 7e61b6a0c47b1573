/*
 * Fetches the player's ban record from the backend and keeps the last one known. FetchBanData
 * sends the request, Read turns the JSON text into a BanData, and the outcome goes first to the
 * event's listeners and then to the caller's callback. Other code reaches the component as
 * IBanService, under which OnStart registers it.
 */
#include "backend/Client.h"
#include "engine/content/Fields.h"
#include "engine/content/Json.h"
#include "engine/log/Log.h"
#include "game/core/ServiceProvider.h"
#include "game/core/utils/StringUtils.h"
#include "game/multiplayer/search/IBanService.h"
#include "game/online/BackendConnection.h"
#include "game/online/account/OnlineErrorCode.h"

#include "engine/scene/Component.h"

using namespace Engine;

namespace Tovak {

namespace {

const std::string BAN_DATA_KEY = "ban_data";

// Reads the player's ban, which only the backend writes.
class BanManager : public Component, public IBanService
{
public:
    void Describe(Fields& f) override { f("leaverBanMinutes", leaverBanMinutes); }
    void OnStart() override { ServiceProvider::AddOrReplaceService<IBanService>(this); }

    const std::optional<BanData>& CurrentBanData() const override { return currentBanData_; }
    Event<int, const std::optional<BanData>&>& OnBanDataUpdated() override { return banDataUpdated_; }
    void FetchBanData(std::function<void(int code, const std::optional<BanData>&)> OnResult) override;

private:
    static std::optional<BanData> Read(const Backend::Texts& values);

    int leaverBanMinutes = 0; // for whoever bans players
    std::optional<BanData> currentBanData_;
    Event<int, const std::optional<BanData>&> banDataUpdated_;
};

const RegisterComponent<BanManager> registration("BanManager");

void BanManager::FetchBanData(std::function<void(int code, const std::optional<BanData>&)> OnResult)
{
    Log::Info("Fetch ban data");
    const auto answer = [this, OnResult](const Backend::Result& result, const Backend::DataEntries& data) {
        // A failed request leaves the last record in place, so a lost connection doesn't lift a
        // known ban. A successful one replaces it, even with nothing if Read finds no usable
        // record.
        if (result.Succeeded())
            currentBanData_ = Read(data.values);
        else
            Log::Error("Failed to fetch ban data " + NameOfCode(result.code));
        const std::optional<BanData> ban = currentBanData_; // a listener may fetch again
        banDataUpdated_(result.code, ban);
        if (OnResult)
            OnResult(result.code, ban);
    };
    BackendConnection::Client().Send(Backend::GetReadOnlyDataRequest{{BAN_DATA_KEY}},
                                     WhileAlive(*this, answer));
}

std::optional<BanData> BanManager::Read(const Backend::Texts& values)
{
    const auto text = values.find(BAN_DATA_KEY);
    BanData ban;
    // The key must be there, the JSON readable and the date valid. A ban that is over is still
    // returned, so whoever uses it has to ask HasExpired.
    if (text != values.end() && JsonRecord::Read(text->second, ban) && ban.expDate.IsValid()) {
        Log::Info("Success fetch ban data " + ban.GetExpirationDate().ToString() + " remaining time " +
                  std::to_string(static_cast<int64_t>(TotalSeconds(ban.GetRemainingTime()))) +
                  " s isExpired " + StringUtils::Written(ban.HasExpired()));
        return ban;
    }
    // A record that can't be read is logged with its text and then treated like a missing one.
    if (text != values.end())
        Log::Error("Failed to parce ban data " + text->second);
    Log::Info("Success fetch ban data NO DATA");
    return std::nullopt;
}

} // namespace

} // namespace Tovak
