/*
 * Paints the bars and texts that float at objects of the world into ImGui's draw lists. For both,
 * FindSpot projects an object's position to the screen and tells how many pixels a metre takes
 * there, so that sizes given in metres shrink with distance. Bars are drawn directly as
 * rectangles; texts are laid out, given a place by WordPlaces and drawn with the caller's brush.
 * Both need an open ImGui frame, whose display size they read.
 */
#include "engine/screen/Labels.h"

#include "engine/scene/World.h"
#include "engine/screen/WordPlaces.h"
#include "engine/screen/ui/DrawListBrush.h"
#include "engine/ui/Font.h"
#include "engine/ui/Rect.h"
#include "engine/ui/TextLayout.h"
#include "engine/ui/Theme.h"
#include "engine/visual/Camera.h"
#include "engine/visual/ClearOfWords.h"
#include "engine/visual/Visuals.h"
#include "engine/visual/WorldBar.h"
#include "engine/visual/WorldText.h"

#include <imgui.h>

namespace Engine {

namespace {

struct Spot
{
    Vec2 at;     // pixels from the lower left corner
    float metre; // pixels
};

// Fills `spot` in either case, but it may be used only when the result is true, that is between
// the near and far planes and with a finite scale. Points beside the picture pass. At 50 pixels a
// metre, an object scaled by 2 gets 100.
bool FindSpot(const Camera& camera, const Transform& object, Spot& spot)
{
    const Vec3 point = camera.WorldToScreen(object.Position());
    spot = {{point.x, point.y}, camera.PixelsOfMetre(point.z) * object.Scale().y};
    return point.z >= camera.nearPlane && point.z <= camera.farPlane && std::isfinite(spot.metre);
}

ImU32 ToImGui(Color color)
{
    return ImGui::ColorConvertFloat4ToU32({color.r, color.g, color.b, color.a});
}

void Paint(ImDrawList& list, const WorldBar& bar, const Spot& spot)
{
    const ImVec2 half(bar.size.x * spot.metre / 2, bar.size.y * spot.metre / 2);
    // ImGui counts y from the top: at a height of 720, a spot at 700 is painted at 20.
    const ImVec2 middle(spot.at.x, ImGui::GetIO().DisplaySize.y - spot.at.y);
    const float edge = std::max(1.0f, half.y * 0.3f), round = half.y;
    const ImVec2 low(middle.x - half.x, middle.y - half.y), high(middle.x + half.x, middle.y + half.y);
    list.AddRectFilled({low.x - edge, low.y - edge}, {high.x + edge, high.y + edge}, ToImGui(bar.background),
                       round + edge);
    // A bar 100 pixels wide with a share of 0.25 is filled for 25. Below one pixel only the
    // background remains, without dividing lines.
    const float end = low.x + (high.x - low.x) * bar.Share();
    if (end - low.x < 1)
        return;
    // Cut off rather than squeezed, so that the round ends keep their shape.
    list.PushClipRect({low.x, low.y}, {end, high.y}, true);
    list.AddRectFilled(low, high, ToImGui(bar.color), round);
    // A pale streak along the upper part, inside the clip so that it ends where the filling does.
    list.AddRectFilled({low.x + round, low.y + edge * 0.6f}, {high.x - round, low.y + edge * 1.6f},
                       IM_COL32(255, 255, 255, 80), round);
    list.PopClipRect();
    // Lines go between the segments: 4 segments have 3 lines, and 1 or fewer have none. They are
    // drawn after the clip is lifted, so they cross the unfilled part too.
    for (int i = 1; i < bar.segments; ++i) {
        const float x = low.x + (high.x - low.x) * static_cast<float>(i) / static_cast<float>(bar.segments);
        list.AddLine({x, low.y}, {x, high.y}, ToImGui(bar.background), std::max(1.0f, edge * 0.7f));
    }
}

} // namespace

void PaintBars(ImDrawList& list, const Camera& camera)
{
    Spot spot;
    for (const WorldBar* bar : World::Get().System<Visuals>().All<WorldBar>())
        if (FindSpot(camera, bar->GetTransform(), spot))
            Paint(list, *bar, spot);
}

void PaintTexts(DrawListBrush& brush, const Camera& camera)
{
    const Theme* theme = Theme::Current();
    if (!theme || !theme->font)
        return;
    const ImVec2 picture = ImGui::GetIO().DisplaySize;
    std::vector<Area> taken;
    // Each of these must have a Rect, whose area on the screen is handed to WordPlaces.
    for (const ClearOfWords* shown : World::Get().System<Visuals>().All<ClearOfWords>())
        taken.push_back(shown->Find<Rect>()->ScreenArea());
    WordPlaces places({picture.x, picture.y}, picture.y * theme->worldTextTop, std::move(taken));
    Spot spot;
    for (const WorldText* text : World::Get().System<Visuals>().All<WorldText>()) {
        if (!FindSpot(camera, text->GetTransform(), spot))
            continue;
        // Set in one size and stretched, so that a camera that moves costs no new letters.
        constexpr float SetSize = 48;
        const TextLayout layout = TextLayout::Set(text->text, *theme->font, {.size = SetSize}, Vec2(-1));
        // A text of 0.5 metres at 96 pixels a metre is 48 pixels high, so its scale is 1. The
        // place is sought with the scaled size, the one seen on the screen.
        const float scale = text->size * spot.metre / SetSize;
        Transform place;
        place.SetLocalPosition({places.Find(spot.at, layout.size * scale), 0});
        place.SetLocalScale(Vec3(scale));
        brush.SetPlace(place, 1);
        brush.color = text->color;
        // Moved back by half its size, so that the middle of the text lies on its place.
        brush.Draw(layout, text->outlined ? theme->worldFontMaterial.get() : nullptr, layout.size * -0.5f);
    }
    // The brush belongs to the caller and must not keep the last text's colour.
    brush.color = {};
}

} // namespace Engine
