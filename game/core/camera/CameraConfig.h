#pragma once

#include "engine/animation/Curve.h"
#include "engine/content/Asset.h"

namespace Tovak {

// How the camera comes to the hero on a map, and follows him.
class CameraConfig : public Engine::Asset
{
public:
    float CameraDamping = 0.5f;
    float StartFocusDelay = 1; // seconds on the start point
    bool MuteY = false;        // the followed point stays at height 0
    bool UseStartPanning = true;
    float CameraPanDamping = 0;      // until the panning ends
    float CameraTargetPanSpeed = 15; // metres per second where the curve is 1
    Engine::Curve panningSpeedCurve; // over the progress of the panning
    bool EndPanningFromEvent = true; // when play starts
    float EndPanningDistance = 0.5f; // metres
    Engine::Vec3 CameraOffsetBossMap{0, 0, -3};
    // Towards the map's middle, or what lies beyond its borders fills the picture there.
    float LeanToMiddle = 0;   // for each metre; not to the north, where the picture reaches anyway
    Engine::Vec2 LeanFrom{0}; // metres from the middle: to a side, to the north

    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
