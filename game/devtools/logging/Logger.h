#pragma once

#include "engine/scene/Component.h"

#include <fstream>
#include <string>
#include <thread>

namespace Tovak {

// Writes each line of the main thread's log into "serverlog.txt", anew with each start.
class Logger : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnCreated() override;
    void OnDestroyed() override;

    void OnLogMessageRecieved(const std::string& condition, const std::string& stackTrace);
    void WriteToFile(const std::vector<std::string>& lines);

private:
    std::string path; // the folder; none is "logs" in the data folder
    std::ofstream sw;
    std::thread::id mainThread;
    bool isFull = false;
    bool isReporting = false; // that the file is full: that line isn't for it
    int listener = 0;
};

} // namespace Tovak
