/*
 * Names the camera settings for the content system and, where the start panning is used, checks
 * that it can both begin and end.
 */
#include "game/core/camera/CameraConfig.h"

#include "engine/content/Fields.h"

namespace Tovak {

namespace {
const Engine::RegisterAsset<CameraConfig> registration("CameraConfig");
}

void CameraConfig::Describe(Engine::Fields& f)
{
    f("CameraDamping", CameraDamping)("StartFocusDelay", StartFocusDelay)("MuteY", MuteY);
    f("UseStartPanning", UseStartPanning)("CameraPanDamping", CameraPanDamping);
    f("CameraTargetPanSpeed", CameraTargetPanSpeed)("panningSpeedCurve", panningSpeedCurve);
    f("EndPanningFromEvent", EndPanningFromEvent)("EndPanningDistance", EndPanningDistance);
    f("CameraOffsetBossMap", CameraOffsetBossMap);
    f("LeanToMiddle", LeanToMiddle)("LeanFrom", LeanFrom);
    if (!UseStartPanning)
        return;
    f.Check(panningSpeedCurve(0) > 0, "panningSpeedCurve", "above 0 at 0, or the panning never starts");
    // With the defaults, 15 / 60 = 0.25 metres per frame must stay below 0.5 * 2 = 1. A longer
    // step could leap over the whole end zone and swing to and fro around the hero.
    f.Check(CameraTargetPanSpeed / 60 < EndPanningDistance * 2, "EndPanningDistance",
            "more than half of what one frame's panning covers");
}

} // namespace Tovak
