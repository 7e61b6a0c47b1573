#include "engine/files/Files.h"

#include "engine/log/Log.h"
#include "engine/scene/PerWorld.h"

#include <cerrno>
#include <cstring>
#include <fcntl.h>
#include <filesystem>
#include <fstream>
#include <sstream>
#include <unistd.h>

namespace Engine::Files {

namespace {

PerWorld<std::string> dataFolder;

bool WriteAll(int file, const std::string& text)
{
    size_t written = 0;
    while (written < text.size()) {
        const ssize_t count = ::write(file, text.data() + written, text.size() - written);
        if (count < 0 && errno == EINTR)
            continue;
        if (count <= 0)
            return false;
        written += static_cast<size_t>(count);
    }
    return ::fsync(file) == 0;
}

void FlushFolder(const std::string& path)
{
    const std::string folder = std::filesystem::path(path).parent_path();
    const int file = ::open(folder.empty() ? "." : folder.c_str(), O_RDONLY | O_DIRECTORY);
    if (file >= 0) {
        ::fsync(file);
        ::close(file);
    }
}

} // namespace

const std::string& DataFolder()
{
    if (dataFolder.Get().empty()) {
        const char* data = std::getenv("XDG_DATA_HOME");
        const char* home = std::getenv("HOME");
        SetDataFolder(data && *data ? std::string(data) + "/tovak"
                                    : std::string(home ? home : ".") + "/.local/share/tovak");
    }
    return dataFolder.Get();
}

void SetDataFolder(std::string folder)
{
    std::error_code error;
    std::filesystem::create_directories(folder, error);
    if (error)
        Log::Error("the data folder " + folder + " cannot be made: " + error.message());
    dataFolder.Set(std::move(folder));
}

std::optional<std::string> Read(const std::string& path)
{
    std::ifstream file(path, std::ios::binary);
    std::ostringstream text;
    if (!file || !(text << file.rdbuf()))
        return file && file.peek() == std::ifstream::traits_type::eof() ? std::optional<std::string>("")
                                                                        : std::nullopt;
    return text.str();
}

bool Write(const std::string& path, const std::string& text)
{
    const std::string beside = path + ".new";
    const int file = ::open(beside.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    bool written = file >= 0 && WriteAll(file, text);
    if (file >= 0)
        written = ::close(file) == 0 && written;
    if (!written || ::rename(beside.c_str(), path.c_str()) != 0) {
        Log::Error(path + " cannot be written: " + std::strerror(errno));
        ::unlink(beside.c_str());
        return false;
    }
    FlushFolder(path);
    return true;
}

void KeepAside(const std::string& path)
{
    std::string aside = path + ".damaged";
    std::error_code error;
    for (int number = 2; std::filesystem::exists(aside, error); ++number)
        aside = path + ".damaged" + std::to_string(number);
    std::filesystem::rename(path, aside, error);
    if (error)
        Log::Error(path + " is damaged and can't be kept as " + aside + ": " + error.message());
    else
        Log::Warning(path + " is damaged; it was kept as " + aside);
}

std::vector<std::string> Find(const std::string& folder, const std::string& ending)
{
    std::vector<std::string> found;
    std::error_code error;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(folder, error))
        if (entry.is_regular_file() && entry.path().extension() == ending)
            found.push_back(entry.path());
    std::sort(found.begin(), found.end());
    return found;
}

} // namespace Engine::Files
