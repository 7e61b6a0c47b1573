/*
 * Lets a test play the platform: it sets public fields as the answers, runs the game's code, and
 * then reads from other fields what was called. Callbacks run before the call that took them
 * returns, so no frames or waiting are needed, but answers must be set beforehand.
 * ScriptedServices creates the whole set, hands its ownership to Services and keeps references
 * through which the test reaches each part.
 */
#pragma once

#include "engine/content/EnumNames.h"
#include "game/platform/Services.h"

#include <map>
#include <vector>

namespace Platform {

// Platform services that answer at once with what a test has set, and remember what they were told.
// Each keeps its calls as readable lines.

struct ScriptedGameServices : GameServices
{
    // SignIn overwrites this from `status`; a test may set it beforehand to start with a player
    // already signed in.
    bool authenticated = false;
    SignInStatus status = SignInStatus::Success;
    std::string authCode = "auth code";
    std::function<std::string()> newAuthCode; // for a backend that looks at it
    // Given out whether or not `authenticated` is set, so a test of a nameless player has to clear
    // it.
    std::optional<std::string> userName = "Platform player";
    int signIns = 0;

    void SetDebugLogging(bool) override {}
    void Activate() override {}
    bool IsAuthenticated() const override { return authenticated; }
    void SignIn(std::function<void(SignInStatus)> answer) override
    {
        ++signIns;
        // Set before the answer, so that the callback already sees the new state. A failed attempt
        // also ends an earlier sign-in.
        authenticated = status == SignInStatus::Success;
        answer(status);
    }
    void RequestAuthCode(bool, std::function<void(const std::string&)> answer) override
    {
        // `newAuthCode` goes before `authCode` when it is set, and is called for each request, so
        // it can give a different code every time.
        answer(newAuthCode ? newAuthCode() : authCode);
    }
    std::optional<std::string> LocalUserName() const override { return userName; }
};

struct ScriptedReviews : Reviews
{
    // Two separate codes, so that a test can let the request succeed and only the launch fail.
    int requestError = 0, launchError = 0;
    int launched = 0;

    void RequestFlow(std::function<void(int, const ReviewInfo&)> answer) override
    {
        answer(requestError, {"review"});
    }
    void LaunchFlow(const ReviewInfo&, std::function<void(int)> answer) override
    {
        // Counts launches that answer with an error, too.
        ++launched;
        answer(launchError);
    }
};

// A test raises the video's events itself: `advertising.Rewarded(); advertising.Closed();`.
struct ScriptedAdvertising : Advertising
{
    // ShowVideo leaves `ready` as it is: a test that wants no second video must clear it itself.
    bool consent = false, ready = true;
    std::map<std::string, std::string> metadata;
    std::vector<std::string> calls;

    void SetConsent(bool given) override { consent = given; }
    void SetMetadata(const std::string& key, const std::string& value) override { metadata[key] = value; }
    void TrackNetworkState(bool) override {}
    void Initialize(const std::string& appKey) override
    {
        calls.push_back("initialize " + appKey);
        // Raised before Initialize returns, so a listener added after the call misses it.
        Initialized();
    }
    void ValidateIntegration() override {}
    bool IsVideoReady() const override { return ready; }
    void ShowVideo(const std::string& placement) override
    {
        // Noted before Opened is raised, so that its listeners already find the call in the list.
        calls.push_back("show " + placement);
        Opened();
    }
    // Goes into the same list as the videos, which lets a test check the order of the two.
    void ReportPause(bool paused) override { calls.push_back(paused ? "pause" : "resume"); }
    std::string AdvertisingId() const override { return "advertising id"; }
};

// `events` holds what was submitted, `made` also what was dropped.
struct ScriptedAnalytics : Analytics
{
    using Sent = std::pair<std::string, std::optional<double>>;
    bool submission = false, tracking = false, inSession = false;
    std::vector<Sent> events, made;

    void SetManualSessions(bool) override {}
    void SetSubmission(bool on) override { submission = on; }
    void SetAdvertisingTracking(bool on) override { tracking = on; }
    void Initialize() override {}
    void StartSession() override { inSession = true; }
    void EndSession() override { inSession = false; }
    void SendDesignEvent(const std::string& name, std::optional<double> value) override
    {
        Add({name, value});
    }
    void SendProgressionEvent(Progression progression, const std::string& name) override
    {
        // The progression's name and the given name become one text without a value, so that both
        // kinds of event fit into the same lists.
        Add({std::string(Engine::NameOf(progression)) + " " + name, {}});
    }

private:
    void Add(const Sent& event)
    {
        // Kept before `submission` is looked at. An event made while it is off stays in `made`
        // only; switching it on later does not bring it into `events`.
        made.push_back(event);
        if (submission)
            events.push_back(event);
    }
};

// Keeps notifications without regard to their time: none is delivered, and each stays in
// `scheduled` until it is cancelled or replaced.
struct ScriptedNotifications : Notifications
{
    PermissionReply reply = PermissionReply::Granted;
    bool permission = true;
    std::map<int, Notification> scheduled;
    std::vector<NotificationChannel> channels;
    int requests = 0, updates = 0, cancelledAll = 0, settingsOpened = 0;

    void RegisterChannel(const NotificationChannel& channel) override { channels.push_back(channel); }
    int Send(const Notification& notification, const std::string&, int id) override
    {
        // Id 0 takes the smallest free id from 1 on: with 1 and 2 in use it becomes 3. Any other
        // id is used as given and replaces what was scheduled under it.
        if (id == 0)
            for (id = 1; scheduled.contains(id);)
                ++id;
        scheduled[id] = notification;
        return id;
    }
    NotificationStatus StatusOf(int id) const override
    {
        return scheduled.contains(id) ? NotificationStatus::Scheduled : NotificationStatus::Unknown;
    }
    void Update(int id, const Notification& notification, const std::string&) override
    {
        ++updates;
        // An unknown id is not refused but adds the notification, so `updates` also counts such
        // calls.
        scheduled[id] = notification;
    }
    void Cancel(int id) override { scheduled.erase(id); }
    void CancelAll() override
    {
        ++cancelledAll;
        scheduled.clear();
    }
    bool HasPermission() const override { return permission; }
    void RequestPermission(std::function<void(PermissionReply)> answer) override
    {
        ++requests;
        // Changed before the answer, so the callback sees the new state. Any reply but Granted
        // also takes away a permission that was there before.
        permission = reply == PermissionReply::Granted;
        answer(reply);
    }
    void OpenSettings() override { ++settingsOpened; }
};

struct ScriptedDevice : Device
{
    std::string identifier = "device";
    std::vector<std::string> opened;

    std::string Identifier() const override { return identifier; }
    bool OpenAddress(const std::string& address) override
    {
        // Takes every address without looking at it; whether an address is fit to be opened cannot
        // be tested with this device.
        opened.push_back(address);
        return true;
    }
};

struct ScriptedNetwork : Network
{
    bool reachable = true;
    int milliseconds = 20; // -1: the answer never comes
    std::string cloudError;
    std::vector<std::string> pinged;

    bool IsReachable() const override { return reachable; }
    std::unique_ptr<Ping> SendPing(const std::string& address) override
    {
        // Holds its own copy of the time, so changing `milliseconds` later affects only pings sent
        // after that. Zero counts as answered.
        struct Answered : Ping
        {
            int milliseconds;
            explicit Answered(int value) : milliseconds(value) {}
            bool IsDone() const override { return milliseconds >= 0; }
            int Milliseconds() const override { return milliseconds; }
        };
        // Pings and requests share this list, and neither looks at `reachable`: a test of a lost
        // connection has to set `milliseconds` as well.
        pinged.push_back(address);
        return std::make_unique<Answered>(milliseconds);
    }
    std::unique_ptr<WebRequest> SendRequest(const std::string& address) override
    {
        struct Answered : WebRequest
        {
            std::string error;
            // Unlike a ping, a request is done at once even with negative `milliseconds`; it then
            // carries an error instead of staying open.
            bool IsDone() const override { return true; }
            std::string Error() const override { return error; }
        };
        pinged.push_back(address);
        auto request = std::make_unique<Answered>();
        request->error = milliseconds < 0 ? "no answer" : "";
        return request;
    }
    void InitializeCloud(const std::string&, std::function<void(const std::string&)> answer) override
    {
        answer(cloudError);
    }
};

// Installs scripted services for as long as it stands.
struct ScriptedServices
{
    // The references own nothing. They are good only as long as the installed set keeps the
    // objects alive.
    ScriptedGameServices& gameServices;
    ScriptedReviews& reviews;
    ScriptedAdvertising& advertising;
    ScriptedAnalytics& analytics;
    ScriptedNotifications& notifications;
    ScriptedDevice& device;
    ScriptedNetwork& network;

    // Passes the new objects on as plain pointers, because the private constructor needs each one
    // twice: for its reference and for the set that will own it.
    ScriptedServices()
        : ScriptedServices(new ScriptedGameServices, new ScriptedReviews, new ScriptedAdvertising,
                           new ScriptedAnalytics, new ScriptedNotifications, new ScriptedDevice,
                           new ScriptedNetwork)
    {
    }
    ~ScriptedServices() { Services::Install({}); }
    // A copy would empty the installed services when it goes, while the first one still stands.
    ScriptedServices(const ScriptedServices&) = delete;

private:
    ScriptedServices(ScriptedGameServices* games, ScriptedReviews* review, ScriptedAdvertising* ads,
                     ScriptedAnalytics* facts, ScriptedNotifications* notes, ScriptedDevice* machine,
                     ScriptedNetwork* net)
        : gameServices(*games), reviews(*review), advertising(*ads), analytics(*facts), notifications(*notes),
          device(*machine), network(*net)
    {
        // Moving the set hands over the pointers and leaves the objects where they are, so the
        // references bound above stay right.
        Services services;
        services.gameServices.reset(games);
        services.reviews.reset(review);
        services.advertising.reset(ads);
        services.analytics.reset(facts);
        services.notifications.reset(notes);
        services.device.reset(machine);
        services.network.reset(net);
        Services::Install(std::move(services));
    }
};

} // namespace Platform
