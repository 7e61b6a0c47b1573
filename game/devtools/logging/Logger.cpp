/*
 * Copies the main thread's log into one file that stays open while the component lives. The
 * listener drops entries of other threads, so the stream needs no lock. A failed write is reported
 * once, and writing is tried again with the next entry.
 */
#include "game/devtools/logging/Logger.h"

#include "engine/content/Fields.h"
#include "engine/files/Files.h"
#include "engine/log/Log.h"
#include "engine/log/Trace.h"

#include <filesystem>

using namespace Engine;

namespace Tovak {

namespace {
const RegisterComponent<Logger> registration("Logger");
}

void Logger::Describe(Fields& f)
{
    f("path", path);
}

void Logger::OnCreated()
{
    // Must be set before the listener is added, which compares against it.
    mainThread = std::this_thread::get_id();
    listener = Log::AddListener([this](Log::Level, const std::string& text) {
        if (std::this_thread::get_id() == mainThread)
            OnLogMessageRecieved(text, Log::Trace());
    });
    const std::filesystem::path folder = path.empty() ? Files::DataFolder() + "/logs" : path;
    std::error_code failure;
    std::filesystem::create_directories(folder, failure);
    sw.open(folder / "serverlog.txt", std::ios::trunc);
    if (!sw)
        Object().Destroy();
}

void Logger::OnLogMessageRecieved(const std::string& condition, const std::string& stackTrace)
{
    if (stackTrace.empty())
        WriteToFile({condition, "~~~"});
    else
        WriteToFile({condition, stackTrace, "~~~"});
}

void Logger::WriteToFile(const std::vector<std::string>& lines)
{
    // The error logged below reaches this method again through the listener and must stop here.
    if (isReporting)
        return;
    for (const std::string& line : lines)
        sw << line << '\n';
    if (isFull)
        sw.flush(); // there may be room for lines in the buffer, but still none on the disk
    // Only the change from working to failing is reported. If writes go well, fail, fail, go well
    // and fail, the second and the fifth report.
    const bool wasFull = std::exchange(isFull, !sw);
    sw.clear(); // the disk may have room again later
    if (!isFull || wasFull)
        return;
    isReporting = true;
    Log::Error("FAILED TO LOG!");
    isReporting = false;
}

void Logger::OnDestroyed()
{
    if (sw.is_open())
        sw.close();
    Log::RemoveListener(listener);
}

} // namespace Tovak
