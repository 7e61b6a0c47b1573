/*
 * Fits the camera's viewport to the wanted shape at the start and at each resize of the display.
 * On the first screen that is too wide it also adds a black camera behind, which then stays for
 * good.
 */
#include "game/spare/cameras/CameraFixedRatio.h"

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
    GetWorld().System<Engine::Display>().Resized.Add(this, &CameraFixedRatio::Fit);
    Fit();
}

void CameraFixedRatio::Fit()
{
    auto* camera = Find<Engine::Camera>();
    if (!camera)
        return;
    // The share of the screen's width that the picture takes. For 16:9 on a 21:9 screen it is
    // about 0.76, which starts the picture at 0.12; on 4:3 it is 1.33, which starts it at -0.17
    // and cuts both sides.
    float width = targetAspectWidth / targetAspectHeight / GetWorld().System<Engine::Display>().Aspect();
    if (std::abs(width - 1) < 0.001f) // less than a pixel
        width = 1;
    camera->viewport = {(1 - width) / 2, 0, width, 1};
    if (width < 1 && !hasBars)
        AddBars(*camera);
}

// Nothing else draws beside the picture: a blind camera below it keeps the whole screen black.
void CameraFixedRatio::AddBars(const Engine::Camera& camera)
{
    hasBars = true;
    auto& bars = Object().AddChild("Bars").AddComponent<Engine::Camera>();
    bars.depth = camera.depth - 1;
    bars.background = {0, 0, 0, 1};
    // Leaves a slice too thin to show the scene, so only the background is drawn.
    bars.farPlane = bars.nearPlane + 0.01f;
}

void CameraFixedRatio::Describe(Engine::Fields& f)
{
    f("targetAspectWidth", targetAspectWidth)("targetAspectHeight", targetAspectHeight);
    f.Check(targetAspectWidth > 0 && targetAspectHeight > 0, "targetAspectWidth", "a shape above 0");
}

} // namespace Tovak
