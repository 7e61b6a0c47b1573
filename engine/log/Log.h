#pragma once

#include <exception>
#include <functional>
#include <string>
#include <string_view>

// The game's log: standard error, and whoever listens. May be called from any thread. Warnings and
// errors are printed, or what the environment asks for: LOG=info, warning, error or nothing.
namespace Engine::Log {

enum class Level
{
    Info,
    Warning,
    Error,
    Nothing // to print; no line has it
};

void Info(std::string_view text);
void Warning(std::string_view text);
void Error(std::string_view text);
// An exception that ended `what`; the program goes on.
void Failure(std::string_view what, std::exception_ptr failure);

using Listener = std::function<void(Level, const std::string& text)>;
// Called under the log's lock, on the thread that logs. Returns a number for RemoveListener.
int AddListener(Listener listener);
void RemoveListener(int number);

// Lines below this level are not printed; listeners hear everything.
void SetPrinted(Level lowest);

} // namespace Engine::Log
