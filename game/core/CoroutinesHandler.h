#pragma once

#include "engine/scene/Component.h"

#include <string>

namespace Tovak {

// Lends plain objects a place to run their routines on. Hold it in a Ref: one that was made while
// a map scene was active goes with that scene.
class CoroutinesHandler : public Engine::Component
{
public:
    static CoroutinesHandler& Create(const std::string& name);
    // Ends every routine that runs here.
    void Dispose();
};

} // namespace Tovak
