/*
 * Holds the settings of the camera's shake as an asset.
 */
#pragma once

#include "engine/content/Asset.h"
#include "engine/visual/CameraImpulses.h"

namespace Tovak {

// How explosions shake the camera.
class CameraImpulseConfig : public Engine::Asset
{
public:
    Engine::ImpulseDefinition m_ImpulseDefinition;
    Engine::Vec3 velocity{0, -1, 0};
    // Multiplies the velocity together with the caller's intensity, so 0 stills the shake.
    float impulseIntensity = 1;

    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
