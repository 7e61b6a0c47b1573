/*
 * Gives the camera a viewport of a fixed shape at start, centred and at full screen height, and
 * blackens the strips beside it on a wider screen.
 */
#include "game/core/camera/CameraFixedRatio.h"

#include "engine/content/Fields.h"
#include "engine/scene/World.h"
#include "engine/visual/Camera.h"
#include "engine/visual/Display.h"

namespace Tovak {

namespace {
const Engine::RegisterComponent<CameraFixedRatio> registration("CameraFixedRatio");
}

void CameraFixedRatio::OnStart()
{
    auto* camera = Find<Engine::Camera>();
    const float aspect = targetAspectWidth / targetAspectHeight;
    const float screen = GetWorld().System<Engine::Display>().Aspect();
    if (!camera || aspect == screen)
        return;
    // The picture's share of the screen's width: a 9:16 shape on a 3:4 screen gives 0.5625 / 0.75
    // = 0.75, so the viewport starts at 0.125. On a narrower screen the share exceeds 1, the start
    // turns negative and no strips remain.
    const float width = aspect / screen;
    camera->viewport = {(1 - width) / 2, 0, width, 1};
    if (width < 1)
        AddBars(*camera);
}

// Nothing else draws beside the picture: a blind camera below it keeps the whole screen black.
void CameraFixedRatio::AddBars(const Engine::Camera& camera)
{
    auto& bars = Object().AddChild("Bars").AddComponent<Engine::Camera>();
    bars.depth = camera.depth - 1;
    bars.background = {0, 0, 0, 1};
    bars.farPlane = bars.nearPlane + 0.01f;
}

void CameraFixedRatio::Describe(Engine::Fields& f)
{
    f("targetAspectWidth", targetAspectWidth)("targetAspectHeight", targetAspectHeight);
    f.Check(targetAspectWidth > 0 && targetAspectHeight > 0, "targetAspectWidth", "a shape above 0");
}

} // namespace Tovak
