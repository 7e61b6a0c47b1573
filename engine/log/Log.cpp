/*
 * Sends each line to standard error and to the listeners from one function that holds one lock.
 * The levelled calls go straight to it; a failure is first turned into text and then logged as an
 * error. While that happens, and only if somebody listens, the thread keeps its call stack in a
 * thread-local string, which listeners can read because they run on the same thread.
 */
#include "engine/log/Log.h"

#include "engine/log/Trace.h"
#include "engine/scene/Event.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <execinfo.h>
#include <map>
#include <mutex>

namespace Engine {

namespace {

// An unset LOG counts as "warning", while a word that is not in the list gives Info. The position
// is the level: "error" is found at 2, which is Level::Error, so the list must keep the order of
// the enum.
Log::Level AskedFor()
{
    const char* const asked = std::getenv("LOG");
    const std::string_view names[] = {"info", "warning", "error", "nothing"};
    const auto found = std::find(std::begin(names), std::end(names), asked ? asked : "warning");
    return found == std::end(names) ? Log::Level::Info : static_cast<Log::Level>(found - std::begin(names));
}

struct State
{
    std::recursive_mutex mutex; // a listener may log
    std::map<int, Log::Listener> listeners;
    int lastNumber = 0;
    Log::Level printed = AskedFor();
};

State& Shared()
{
    static State* state = new State; // logs until the very end of the process
    return *state;
}

thread_local std::string trace;

// Without symbols: `addr2line` turns the addresses into places.
std::string CallsSoFar()
{
    std::array<void*, 32> calls;
    const int count = backtrace(calls.data(), static_cast<int>(calls.size()));
    // backtrace_symbols puts all names into one block, so a single free releases them. It gives
    // null when memory is short, and the text then stays empty.
    const std::unique_ptr<char*, void (*)(void*)> names(backtrace_symbols(calls.data(), count), std::free);
    std::string text;
    for (int i = 2; names && i < count; ++i) // without this function and the log's own
        text += (text.empty() ? "" : "\n") + std::string(names.get()[i]);
    return text;
}

void Write(Log::Level level, std::string_view text)
{
    State& state = Shared();
    const std::lock_guard lock(state.mutex);
    if (level >= state.printed) {
        const char* mark = level == Log::Level::Error     ? "error: "
                           : level == Log::Level::Warning ? "warning: "
                                                          : "";
        std::fprintf(stderr, "%s%.*s\n", mark, static_cast<int>(text.size()), text.data());
    }
    // A copy, because a listener may add or remove listeners while it is called; one removed
    // meanwhile still hears this line.
    const auto listeners = state.listeners;
    for (const auto& [number, listener] : listeners)
        listener(level, std::string(text));
}

} // namespace

void Log::Info(std::string_view text)
{
    Write(Level::Info, text);
}
void Log::Warning(std::string_view text)
{
    Write(Level::Warning, text);
}
void Log::Error(std::string_view text)
{
    Write(Level::Error, text);
}

void Log::Failure(std::string_view what, std::exception_ptr failure)
{
    std::string text(what);
    try {
        std::rethrow_exception(failure);
    } catch (const std::exception& exception) {
        text += " failed: ";
        text += exception.what();
    } catch (...) {
        text += " failed for an unknown reason";
    }
    const bool isHeard = [] {
        const std::lock_guard lock(Shared().mutex);
        return !Shared().listeners.empty();
    }();
    // Only listeners get to read the trace, so without them the stack is not walked.
    if (!isHeard)
        return Error(text);
    trace = CallsSoFar();
    Error(text);
    trace.clear();
}

const std::string& Log::Trace()
{
    return trace;
}

int Log::AddListener(Listener listener)
{
    const std::lock_guard lock(Shared().mutex);
    // Numbers count up from 1 and are not used again after a removal.
    Shared().listeners[++Shared().lastNumber] = std::move(listener);
    return Shared().lastNumber;
}

void Log::RemoveListener(int number)
{
    const std::lock_guard lock(Shared().mutex);
    Shared().listeners.erase(number);
}

void Log::SetPrinted(Level lowest)
{
    Shared().printed = lowest;
}

} // namespace Engine
