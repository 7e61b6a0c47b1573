/*
 * Starts desktop programs, found through PATH, and checks the environment for a display.
 */
#include "game/platform/Launch.h"

#include <cstdlib>
#include <spawn.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace Platform {

bool Launch(const std::vector<std::string>& command)
{
    // Borrows the strings of the command; the closing null marks the end.
    std::vector<char*> arguments;
    for (const std::string& argument : command)
        arguments.push_back(const_cast<char*>(argument.c_str()));
    arguments.push_back(nullptr);
    pid_t process = 0;
    if (posix_spawnp(&process, arguments[0], nullptr, nullptr, arguments.data(), environ) != 0)
        return false;
    // Collects the child's exit status, without which it would stay a zombie.
    std::thread([process] { waitpid(process, nullptr, 0); }).detach();
    return true;
}

bool HasDesktop()
{
    return std::getenv("DISPLAY") || std::getenv("WAYLAND_DISPLAY");
}

} // namespace Platform
