/*
 * Registers the shake settings as an asset and names its fields for the content system.
 */
#include "game/core/camera/CameraImpulseConfig.h"

#include "engine/content/Fields.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<CameraImpulseConfig> registration("CameraImpulseConfig");
}

void CameraImpulseConfig::Describe(Engine::Fields& f)
{
    f("m_ImpulseDefinition", m_ImpulseDefinition)("velocity", velocity);
    f("impulseIntensity", impulseIntensity);
}

} // namespace Tovak
