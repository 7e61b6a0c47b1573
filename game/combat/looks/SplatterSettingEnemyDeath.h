#pragma once

#include "engine/content/Asset.h"
#include "engine/physics/Layer.h"

namespace Tovak {

// The paint that an enemy leaves where it falls.
class SplatterSettingEnemyDeath : public Engine::Asset
{
public:
    int SplatterCount() const { return splatterCount; }
    float SplatterDelay() const { return splatterDelay; }            // seconds after the hit
    float DistanceFromFloor() const { return maxDistanceFromFloor; } // too high above it leaves none
    Engine::LayerMask FloorLayerMask() const { return floorLayerMask; }

    void Describe(Engine::Fields& fields) override;

private:
    int splatterCount = 3;
    float splatterDelay = 0.15f, maxDistanceFromFloor = 3;
    Engine::LayerMask floorLayerMask = Engine::MaskOf(Engine::Layer::Default);
};

} // namespace Tovak
