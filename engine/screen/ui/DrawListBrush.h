#pragma once

#include "engine/screen/ui/Pictures.h"
#include "engine/ui/Brush.h"

struct ImDrawList;

namespace Engine {

class Screen;
class Transform;

// Writes what graphics draw into ImGui's draw list, as quads of the atlases.
class DrawListBrush final : public Brush
{
public:
    explicit DrawListBrush(Screen& screen) : screen_(screen) {}

    void Begin(ImDrawList& list, Vec2 display);
    void End();
    // Where the next graphic stands. `canvasScale` is the pixels of a unit before any own scaling.
    void SetPlace(const Transform& transform, float canvasScale);

    void Box(const Area& area) override;
    void Around(const Area& area) override;
    void Draw(const Icon& icon, const Area& area, float degrees) override;
    void Draw(const Panel& panel, const Area& area) override;
    void Draw(const TextLayout& text, const FontMaterial* material, Vec2 lowerLeft) override;
    void Draw(const std::shared_ptr<RenderTexture>& texture, const Area& area) override;
    void ShowOnly(const Area* area) override;
    void ShowClockwise(float part, const Area& area) override;

    // Nothing of it, shadow included, would be seen.
    bool IsClipped(const Area& area) const;
    void PushClip(const Area& area); // in pixels
    void PopClip();

private:
    struct Frame // a stretched box: its corners keep their size
    {
        Vec2 low, high; // local
        float corner;   // local size of a corner
    };
    Vec2 ToPixel(Vec2 local) const;
    float Sharp(float length) const; // pixels that a length is drawn with before stretching
    Color Shown(Color own) const;
    void Use(const AtlasPiece& piece); // the next quads show it
    void Quad(const Vec2 (&corners)[4], const AtlasPiece& piece, Color top, Color bottom);
    void Plain(const Area& area, Color top, Color bottom);
    void Stretched(const Frame& frame, const AtlasPiece& piece, Color top, Color bottom);
    void Glyphs(const TextLayout& text, Vec2 lowerLeft, float grown, float drop, const Color* color);
    void CutFromHere(float part);
    void CutClockwise();

    Screen& screen_;
    Pictures pictures_;
    ImDrawList* list_ = nullptr;
    void* atlas_ = nullptr; // in use
    Vec2 display_{0}, origin_{0}, right_{1, 0}, up_{0, 1};
    float scale_ = 1;     // pixels of a unit in the pictures
    bool upright_ = true; // neither turned nor stretched: pictures fit the pixels exactly
    float clock_ = 1;
    Vec2 clockCenter_{0};
    int clockFirst_ = 0;
    unsigned clockVertex_ = 0;
    bool clipped_ = false;
};

} // namespace Engine
