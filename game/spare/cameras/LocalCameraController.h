#pragma once

#include "engine/scene/Component.h"

#include <string>

namespace Tovak {

// Makes a map's own camera known by its name, and hides it until it is asked for.
class LocalCameraController : public Engine::Component
{
public:
    std::string cameraName = "Main Camera";

    void OnStart() override;
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
