#include "game/devtools/scripts/ConsoleOutput.h"

#include "engine/content/Fields.h"
#include "engine/log/Log.h"

#include <csignal>
#include <cstring>
#include <spawn.h>
#include <sys/socket.h>
#include <sys/wait.h>
#include <unistd.h>

using namespace Engine;

extern char** environ;

namespace Tovak {

namespace {
const RegisterComponent<ConsoleOutput> registration("ConsoleOutput");
}

void ConsoleOutput::Describe(Fields& f)
{
    f("program", program)("killConsoleOnExit", killConsoleOnExit);
}

void ConsoleOutput::InitProcess()
{
    Log::Info("PROCESS START");
    if (!program.empty())
        Start(program, "AAAAAAAAAAAAAAA");
}

void ConsoleOutput::UseCMD()
{
    Start("/bin/sh", "AAAAAAAAAAAAAAAA");
}

void ConsoleOutput::Start(const std::string& path, const std::string& line)
{
    int ends[2]; // a socket, since writing into a pipe that nobody reads would end the game
    if (socketpair(AF_UNIX, SOCK_STREAM | SOCK_CLOEXEC, 0, ends) != 0)
        return Log::Error(path + ": " + std::strerror(errno));
    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_adddup2(&actions, ends[0], STDIN_FILENO);
    std::string name = path;
    char* const arguments[] = {name.data(), nullptr};
    pid_t started = 0;
    const int failure = posix_spawn(&started, path.c_str(), &actions, nullptr, arguments, environ);
    posix_spawn_file_actions_destroy(&actions);
    close(ends[0]);
    if (failure != 0)
        Log::Error(path + ": " + std::strerror(failure));
    else {
        process = started;
        const std::string text = line + '\n';
        if (send(ends[1], text.data(), text.size(), MSG_NOSIGNAL) < 0)
            Log::Warning(path + " doesn't listen: " + std::strerror(errno));
    }
    close(ends[1]);
}

void ConsoleOutput::OnDestroyed()
{
    if (killConsoleOnExit && process != 0)
        waitpid(process, nullptr, WNOHANG); // lets go of it; a running program runs on
}

} // namespace Tovak
