/*
 * Appends each event as one JSON line to a file, provided that submission is on. The public
 * senders differ only in the name they build; all pass through Add, which also limits the file's
 * size.
 */
#include "game/platform/DesktopAnalytics.h"

#include "engine/content/Json.h"

#include <chrono>
#include <fstream>

namespace Platform {

namespace {

constexpr uintmax_t LargestFile = 1 << 20; // bytes; then the file makes way for a new one

struct Record
{
    int64_t time = 0; // seconds since 1970
    std::string event;
    std::optional<double> value;

    void Describe(Engine::Fields& fields) { fields("time", time)("event", event)("value", value); }
};

} // namespace

void DesktopAnalytics::StartSession()
{
    Add("session_start");
}

void DesktopAnalytics::EndSession()
{
    Add("session_end");
}

void DesktopAnalytics::SendDesignEvent(const std::string& name, std::optional<double> value)
{
    Add(name, value);
}

void DesktopAnalytics::SendProgressionEvent(Progression progression, const std::string& name)
{
    Add(std::string(Engine::NameOf(progression)) + ":" + name);
}

void DesktopAnalytics::Add(const std::string& event, std::optional<double> value)
{
    if (!submits_)
        return;
    std::error_code ignored;
    // For a missing file file_size returns the largest number there is, so the error code must be
    // checked too. The rename replaces an earlier old file, so one is kept at most.
    if (std::filesystem::file_size(file_, ignored) > LargestFile && !ignored)
        std::filesystem::rename(file_, file_.string() + ".old", ignored);
    const Record record{std::chrono::system_clock::to_time_t(std::chrono::system_clock::now()), event, value};
    std::ofstream(file_, std::ios::app) << Engine::JsonRecord::Write(record) << "\n";
}

} // namespace Platform
