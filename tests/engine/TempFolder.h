/*
 * Makes a fresh directory under the system's temporary one and deletes it with all its contents
 * when the object dies.
 */
#pragma once

#include <filesystem>
#include <fstream>
#include <string>
#include <unistd.h>

// A folder of its own for one test, gone with it.
class TempFolder
{
public:
    TempFolder()
    {
        // mkdtemp writes the unique name over the X's, so it needs a writable string.
        std::string name = std::filesystem::temp_directory_path() / "tovak-XXXXXX";
        path_ = mkdtemp(name.data());
    }
    ~TempFolder() { std::filesystem::remove_all(path_); }
    TempFolder(const TempFolder&) = delete;

    const std::string& Path() const { return path_; }
    void Write(const std::string& file, const std::string& text) const
    {
        const std::filesystem::path path = path_ + "/" + file;
        std::filesystem::create_directories(path.parent_path());
        std::ofstream(path) << text;
    }

private:
    std::string path_;
};
