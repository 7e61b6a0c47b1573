/*
 * Builds, tests and trims layer masks with bit operations that can run at compile time. The mask
 * passed in stays unchanged.
 */
#pragma once

#include "engine/physics/Layer.h"

namespace Tovak {

// Which layers an attack may hit.
class LayerMaskExtentions
{
public:
    static constexpr Engine::LayerMask GetLayerMaskFromLayer(Engine::Layer layer)
    {
        return Engine::MaskOf(layer);
    }
    static constexpr bool LayerMaskContainsLayer(Engine::LayerMask layerMask, Engine::Layer layer)
    {
        return (layerMask & Engine::MaskOf(layer)) != 0;
    }
    static constexpr Engine::LayerMask RemoveLayerFromLayerMask(Engine::LayerMask mask, Engine::Layer layer)
    {
        // Removing a layer that the mask lacks gives the same mask.
        return mask & ~Engine::MaskOf(layer);
    }
};

} // namespace Tovak
