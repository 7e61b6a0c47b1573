#pragma once

#include "engine/scene/Component.h"

#include <string>

namespace Tovak {

// Starts a console program and writes a line into it.
class ConsoleOutput : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnCreated() override { InitProcess(); }
    void OnDestroyed() override;

    void InitProcess();
    void UseCMD(); // the system's own command interpreter

private:
    void Start(const std::string& path, const std::string& line);

    std::string program; // its path; none starts nothing
    bool killConsoleOnExit = false;
    int process = 0; // its number; 0 is none
};

} // namespace Tovak
