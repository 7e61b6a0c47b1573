#include "engine/screen/Labels.h"

#include "engine/scene/SceneObject.h"
#include "engine/visual/Camera.h"
#include "engine/visual/Visuals.h"
#include "engine/visual/WorldBar.h"
#include "engine/visual/WorldText.h"

#include <imgui.h>

#include <cmath>

namespace Engine {

namespace {

struct Spot
{
    ImVec2 at;
    float metre; // pixels
};

bool FindSpot(const Camera& camera, const Transform& object, float screenHeight, Spot& spot)
{
    const Vec3 point = camera.WorldToScreen(object.Position());
    if (point.z < camera.nearPlane || point.z > camera.farPlane)
        return false;
    const float tangent = std::tan(glm::radians(camera.fieldOfView) / 2);
    spot = {{point.x, screenHeight - point.y},
            camera.viewport.w * screenHeight / (2 * tangent * point.z) * object.Scale().y};
    return true;
}

ImU32 ToImGui(Color color)
{
    return ImGui::ColorConvertFloat4ToU32({color.r, color.g, color.b, color.a});
}

void Paint(ImDrawList& list, const WorldBar& bar, const Spot& spot)
{
    const ImVec2 half(bar.size.x * spot.metre / 2, bar.size.y * spot.metre / 2);
    const float edge = std::max(1.0f, half.y * 0.3f), round = half.y;
    const ImVec2 low(spot.at.x - half.x, spot.at.y - half.y), high(spot.at.x + half.x, spot.at.y + half.y);
    list.AddRectFilled({low.x - edge, low.y - edge}, {high.x + edge, high.y + edge}, ToImGui(bar.background),
                       round + edge);
    const float end = low.x + (high.x - low.x) * bar.Share();
    if (end - low.x < 1)
        return;
    // Cut off rather than squeezed, so that the round ends keep their shape.
    list.PushClipRect({low.x, low.y}, {end, high.y}, true);
    list.AddRectFilled(low, high, ToImGui(bar.color), round);
    list.AddRectFilled({low.x + round, low.y + edge * 0.6f}, {high.x - round, low.y + edge * 1.6f},
                       IM_COL32(255, 255, 255, 80), round);
    list.PopClipRect();
    for (int i = 1; i < bar.segments; ++i) {
        const float x = low.x + (high.x - low.x) * static_cast<float>(i) / static_cast<float>(bar.segments);
        list.AddLine({x, low.y}, {x, high.y}, ToImGui(bar.background), std::max(1.0f, edge * 0.7f));
    }
}

void Paint(ImDrawList& list, const WorldText& text, const Spot& spot)
{
    ImFont* font = ImGui::GetFont();
    const float height = text.size * spot.metre;
    const ImVec2 size = font->CalcTextSizeA(height, 1e6f, 0, text.text.c_str());
    const ImVec2 at(spot.at.x - size.x / 2, spot.at.y - size.y / 2);
    if (text.outlined) {
        const float width = std::max(1.0f, height * 0.06f);
        const ImU32 dark = ToImGui({0.07f, 0.06f, 0.12f, text.color.a * 0.8f});
        for (const auto& [x, y] : {std::pair(-1, 0), {1, 0}, {0, -1}, {0, 1}, {-1, 1}, {1, 1}, {0, 2}})
            list.AddText(font, height,
                         {at.x + static_cast<float>(x) * width, at.y + static_cast<float>(y) * width}, dark,
                         text.text.c_str());
    }
    list.AddText(font, height, at, ToImGui(text.color), text.text.c_str());
}

} // namespace

void PaintLabels(Visuals& visuals, const Camera& camera, float screenHeight)
{
    ImDrawList& list = *ImGui::GetBackgroundDrawList();
    Spot spot;
    for (const WorldBar* bar : visuals.All<WorldBar>())
        if (FindSpot(camera, bar->GetTransform(), screenHeight, spot))
            Paint(list, *bar, spot);
    for (const WorldText* text : visuals.All<WorldText>())
        if (FindSpot(camera, text->GetTransform(), screenHeight, spot))
            Paint(list, *text, spot);
}

} // namespace Engine
