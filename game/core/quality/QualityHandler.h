#pragma once

#include "engine/scene/Component.h"

namespace Tovak {

// Lets the camera on its object take part in the quality settings.
class QualityHandler : public Engine::Component
{
public:
    void OnEnabled() override;
    void OnStart() override; // the service may have come in between
    void OnDisabled() override;
};

} // namespace Tovak
