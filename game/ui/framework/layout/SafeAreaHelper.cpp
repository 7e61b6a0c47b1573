/*
 * Anchors a rectangle to the safe area of its canvas, written as fractions of the canvas's size in
 * pixels. A helper does this whenever it is enabled, and SafeAreaAssigner does it for the helpers
 * below it when it is created.
 */
#include "game/ui/framework/layout/SafeAreaHelper.h"

#include "engine/content/Fields.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Rect.h"

namespace Tovak {

using namespace Engine;

namespace {
const RegisterComponent<SafeAreaHelper> helper("SafeAreaHelper");
const RegisterComponent<SafeAreaAssigner> assigner("SafeAreaAssigner");
} // namespace

void SafeAreaHelper::Describe(Fields& fields)
{
    fields("top", top)("bottom", bottom)("muteHeight", muteHeight);
}

void SafeAreaHelper::ApplySafeArea()
{
    Rect* const rect = Find<Rect>();
    const Canvas* const canvas = rect ? rect->FindCanvas() : nullptr;
    if (!canvas)
        return;
    const Area safe = canvas->SafeArea();
    const Vec2 pixels = canvas->PixelArea().Size();
    // Starts from the present anchors, so a corner that is not to be fitted keeps its own.
    Vec2 min = rect->AnchorMin(), max = rect->AnchorMax();
    // A safe area that begins 60 pixels up on a canvas 2400 high gives 60 / 2400 = 0.025, or 0
    // with muteHeight.
    if (bottom)
        min = {safe.min.x / pixels.x, muteHeight ? 0 : safe.min.y / pixels.y};
    if (top)
        max = safe.max / pixels;
    rect->SetAnchors(min, max);
}

float SafeAreaHelper::GetTopDiffirence() const
{
    const Rect& rect = *Find<Rect>();
    // Needs a canvas with a Rect; nothing is tested here.
    return rect.FindCanvas()->Find<Rect>()->Size().y - rect.Size().y;
}

void SafeAreaAssigner::OnCreated()
{
    for (SafeAreaHelper* helper : Object().FindAllInChildren<SafeAreaHelper>())
        helper->ApplySafeArea();
}

} // namespace Tovak
