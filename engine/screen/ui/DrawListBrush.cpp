/*
 * Turns boxes, panels, icons and text into textured triangles in ImGui's draw list. Begin comes
 * first, then SetPlace ahead of the graphics that stand there, then the draw calls, and last End,
 * which uploads the pictures made on the way. Draw calls mostly compute in local units with y up,
 * and ToPixel brings them to pixels with y down. Quad and Stretched write the triangles, after Use
 * has changed the texture if a picture lies in another atlas. Cutting by the clock works
 * afterwards: it takes back triangles already written and writes what is left of them.
 */
#include "engine/screen/ui/DrawListBrush.h"

#include "engine/math/Colors.h"
#include "engine/scene/Transform.h"
#include "engine/screen/Screen.h"
#include "engine/ui/Font.h"
#include "engine/ui/Sprite.h"
#include "engine/ui/TextLayout.h"
#include "engine/visual/Material.h"

#include <imgui.h>

#include <cmath>
#include <functional>
#include <vector>

namespace Engine {

namespace {

Area Inset(const Area& area, float by)
{
    return {area.min + by, area.max - by};
}

// What is left of a polygon on the side of a line where `side` is not negative.
std::vector<ImDrawVert> Cut(const std::vector<ImDrawVert>& polygon, const std::function<float(ImVec2)>& side)
{
    std::vector<ImDrawVert> rest;
    for (size_t i = 0; i < polygon.size(); ++i) {
        const ImDrawVert &a = polygon[i], &b = polygon[(i + 1) % polygon.size()];
        const float da = side(a.pos), db = side(b.pos);
        if (da >= 0)
            rest.push_back(a);
        // Only an edge with its ends on different sides crosses the line and needs a new corner.
        if ((da >= 0) == (db >= 0))
            continue;
        // The share of the way from a to b at which the line is met: distances of 3 and -1 give
        // 0.75. The signs differ here, so the divisor is never zero.
        const float t = da / (da - db);
        // Place and uv are blended below, but the packed colour is taken from the nearer end.
        ImDrawVert between = t < 0.5f ? a : b;
        between.pos = {Lerp(a.pos.x, b.pos.x, t), Lerp(a.pos.y, b.pos.y, t)};
        between.uv = {Lerp(a.uv.x, b.uv.x, t), Lerp(a.uv.y, b.uv.y, t)};
        rest.push_back(between);
    }
    return rest;
}

} // namespace

void DrawListBrush::Begin(ImDrawList& list, Vec2 display)
{
    list_ = &list;
    display_ = display;
    // Has to come before an atlas is picked, so that the one picked is not dropped right after.
    pictures_.ForgetOldest();
    atlas_ = pictures_.NewestAtlas();
    list.PushTextureID(atlas_);
    list.PushClipRect({0, 0}, {display.x, display.y});
}

void DrawListBrush::End()
{
    list_->PopClipRect();
    list_->PopTextureID();
    // Pictures are added while drawing, so only now is everything in the atlases that this list
    // refers to.
    pictures_.Upload();
}

void DrawListBrush::SetPlace(const Transform& transform, float canvasScale)
{
    const Vec3 scale = transform.Scale();
    const Quat rotation = transform.Rotation();
    origin_ = Vec2(transform.Position());
    right_ = Vec2(rotation * Vec3(scale.x, 0, 0));
    up_ = Vec2(rotation * Vec3(0, scale.y, 0));
    // The longer axis decides, so a graphic squeezed in one direction still gets pictures that are
    // sharp enough for the other.
    const float whole = std::max(glm::length(right_), glm::length(up_));
    const float own = whole / canvasScale;
    // Rounding to whole pixels is only right for a graphic at its plain size, not turned and not
    // mirrored.
    upright_ = std::abs(own - 1) < 0.002f && std::abs(right_.y) < 0.001f && right_.x > 0 && up_.y > 0;
    // A widget that swells and shrinks for a moment is stretched, not drawn anew in every size.
    const bool isNear = own > 0.7f && own < 1.5f;
    // Other sizes go in steps of the square root of two, so that few different pictures are made:
    // 1.6 has a logarithm of 0.68, doubled and rounded 1, halved 0.5, which gives 1.41. A size of
    // zero has no logarithm and takes the canvas scale.
    scale_ = canvasScale * (isNear || own <= 0 ? 1 : std::exp2(std::round(std::log2(own) * 2) / 2));
}

Vec2 DrawListBrush::ToPixel(Vec2 local) const
{
    const Vec2 pixel = origin_ + right_ * local.x + up_ * local.y;
    return {pixel.x, display_.y - pixel.y};
}

float DrawListBrush::Sharp(float length) const
{
    return length * scale_;
}

Color DrawListBrush::Shown(Color own) const
{
    // The material changes the graphic's own colour first; the brush's colour is multiplied in
    // after that.
    if (material)
        own = material->Apply(own);
    return {own.r * color.r, own.g * color.g, own.b * color.b, own.a * color.a};
}

void DrawListBrush::Use(const AtlasPiece& piece)
{
    // A piece without an atlas is plain white, which lies at the same place in every atlas, so the
    // current one can stay and no new draw call is started.
    if (!piece.atlas || piece.atlas == atlas_)
        return;
    // Cutting resets clock_, so the part is kept here to go on with the same cut in the new atlas.
    const float part = clock_;
    if (part < 1)
        CutClockwise(); // it can't reach back into what another atlas was used for
    atlas_ = piece.atlas;
    list_->PopTextureID();
    list_->PushTextureID(atlas_);
    if (part < 1)
        CutFromHere(part);
}

// Corners go clockwise from the upper left; `top` colours the first two and `bottom` the others.
void DrawListBrush::Quad(const Vec2 (&corners)[4], const AtlasPiece& piece, Color top, Color bottom)
{
    Use(piece);
    const ImU32 high = Packed(top), low = Packed(bottom);
    const Vec2 a = piece.uvMin, b = piece.uvMax;
    // Reserving may start a new range of vertices and set their numbering back to zero, so the
    // start index is read only after it.
    list_->PrimReserve(6, 4);
    const unsigned start = list_->_VtxCurrentIdx;
    for (const unsigned i : {0u, 1u, 2u, 0u, 2u, 3u})
        list_->PrimWriteIdx(static_cast<ImDrawIdx>(start + i));
    list_->PrimWriteVtx({corners[0].x, corners[0].y}, {a.x, a.y}, high);
    list_->PrimWriteVtx({corners[1].x, corners[1].y}, {b.x, a.y}, high);
    list_->PrimWriteVtx({corners[2].x, corners[2].y}, {b.x, b.y}, low);
    list_->PrimWriteVtx({corners[3].x, corners[3].y}, {a.x, b.y}, low);
}

// Draws a picture as a grid of three by three fields: the corners keep their size, the edges
// stretch in one direction and the middle in both.
void DrawListBrush::Stretched(const Frame& frame, const AtlasPiece& piece, Color top, Color bottom)
{
    Use(piece);
    const float corner = frame.corner;
    const float xs[] = {frame.low.x, frame.low.x + corner, frame.high.x - corner, frame.high.x};
    const float ys[] = {frame.high.y, frame.high.y - corner, frame.low.y + corner, frame.low.y};
    // Such pictures have an odd width with one pixel in the middle that may be stretched. With 11
    // pixels the part is 5 / 11, so each corner takes 5 pixels and the middle 1.
    const float part = (piece.size.x - 1) / 2 / piece.size.x;
    const float parts[] = {0, part, 1 - part, 1};
    const float height = frame.high.y - frame.low.y;
    // Nine fields of 6 indices each, sharing the 16 points of a four by four grid.
    list_->PrimReserve(54, 16);
    const unsigned start = list_->_VtxCurrentIdx;
    // Neighbouring points differ by 1 along a row and by 4 between rows, so the corners of a field
    // are 0, 1, 5 and 4 from its first point.
    for (unsigned row = 0; row < 3; ++row)
        for (unsigned column = 0; column < 3; ++column)
            for (const unsigned i : {0u, 1u, 5u, 0u, 5u, 4u})
                list_->PrimWriteIdx(static_cast<ImDrawIdx>(start + row * 4 + column + i));
    for (int row = 0; row < 4; ++row) {
        // The colour follows the height of the row within the frame; a frame without height would
        // divide by zero and takes the top colour.
        const ImU32 color = Packed(height > 0 ? Mixed(top, bottom, (frame.high.y - ys[row]) / height) : top);
        for (int column = 0; column < 4; ++column) {
            Vec2 pixel = ToPixel({xs[column], ys[row]});
            if (upright_)
                pixel = glm::round(pixel);
            const Vec2 uv = glm::mix(piece.uvMin, piece.uvMax, Vec2(parts[column], parts[row]));
            list_->PrimWriteVtx({pixel.x, pixel.y}, {uv.x, uv.y}, color);
        }
    }
}

void DrawListBrush::Plain(const Area& area, Color top, Color bottom)
{
    const Vec2 white = Atlas::White();
    Quad({ToPixel({area.min.x, area.max.y}), ToPixel(area.max), ToPixel({area.max.x, area.min.y}),
          ToPixel(area.min)},
         {nullptr, white, white}, top, bottom);
}

void DrawListBrush::Box(const Area& area)
{
    Plain(area, Shown({}), Shown({}));
}

// Fills the display except for a circle as wide as the area. On a display of 800 by 600, a circle
// of radius 100 in the middle leaves full bands above 200 and below 400, pieces to its left and
// right between them, and a square that shows the picture of the hole.
void DrawListBrush::Around(const Area& area)
{
    const Vec2 middle = ToPixel(area.Center());
    const float radius = glm::length(right_) * area.Size().x / 2;
    const Vec2 low = glm::round(middle - radius), high = glm::round(middle + radius);
    const Color shown = Shown({});
    const Vec2 white = Atlas::White();
    const auto fill = [&](Vec2 a, Vec2 b, const AtlasPiece& piece) {
        // A circle that reaches past the edge of the display leaves no band on that side, and its
        // corners would be the wrong way round.
        if (a.x < b.x && a.y < b.y)
            Quad({a, {b.x, a.y}, b, {a.x, b.y}}, piece, shown, shown);
    };
    fill({0, 0}, {display_.x, low.y}, {nullptr, white, white});
    fill({0, high.y}, display_, {nullptr, white, white});
    fill({0, low.y}, {low.x, high.y}, {nullptr, white, white});
    fill({high.x, low.y}, {display_.x, high.y}, {nullptr, white, white});
    AtlasPiece hole = pictures_.Hole();
    const Vec2 half(0.5f / Atlas::Size); // its outermost pixels must not fade into their neighbours
    hole.uvMin += half;
    hole.uvMax -= half;
    fill(low, high, hole);
}

void DrawListBrush::Draw(const Icon& icon, const Area& area, float degrees)
{
    const Vec2 size = area.Size();
    const float side = std::min(size.x, size.y); // icons keep their shape
    int pixels = std::max(1, static_cast<int>(std::lround(Sharp(side))));
    const bool exact = upright_ && degrees == 0 && pixels <= Pictures::LargestIcon;
    // Stretched icons come in steps of 16 pixels, rounded up, so that a growing icon isn't drawn
    // anew for every size: 50 becomes 64.
    if (!exact && pixels > 16)
        pixels = std::min((pixels + 15) / 16 * 16, Pictures::LargestIcon);
    // An icon put off for a later frame comes back with no size, so the quad below covers nothing.
    const AtlasPiece& piece = pictures_.OfIcon(icon, pixels, material);
    const Vec2 middle = area.Center();
    Vec2 corner = ToPixel(middle + Vec2(-side, side) / 2.0f);
    const float unit = side / static_cast<float>(pixels); // local size of one picture pixel
    Vec2 across = Vec2(right_.x, -right_.y) * unit, down = Vec2(-up_.x, up_.y) * unit;
    // One picture pixel falls on exactly one pixel of the display, so filtering doesn't blur it.
    if (exact) {
        corner = glm::round(corner);
        across = {1, 0};
        down = {0, 1};
    } else if (degrees != 0) {
        const float c = std::cos(glm::radians(degrees)), s = std::sin(glm::radians(degrees));
        // Turns both axes around the middle, clockwise on the display: at 90 degrees the picture's
        // right side points down. The corner is then found again by going back half a picture
        // along each turned axis.
        const Vec2 turned = across * c + down * s;
        down = down * c - across * s;
        across = turned;
        corner = ToPixel(middle) - (across + down) * (static_cast<float>(pixels) / 2);
    }
    const Vec2 from = piece.offset, to = piece.offset + piece.size;
    // The material is already part of the icon's picture; Shown would apply it a second time.
    const Color own{color.r, color.g, color.b, color.a};
    Quad({corner + across * from.x + down * from.y, corner + across * to.x + down * from.y,
          corner + across * to.x + down * to.y, corner + across * from.x + down * to.y},
         piece, own, own);
}

// Layers go from back to front: shadow, border, lip, face and gloss. Each later one covers part of
// those before it.
void DrawListBrush::Draw(const Panel& panel, const Area& area)
{
    const Vec2 size = area.Size();
    if (size.x <= 0 || size.y <= 0)
        return;
    // Radii are whole pixels, so that few corners are ever drawn.
    const auto radiusFor = [&](const Area& box, float radius) {
        const Vec2 half = box.Size() * 0.5f;
        // A radius can't exceed half of the shorter side: at scale 2, a box of 20 by 10 with
        // radius 8 asks for 16 pixels and gets 10.
        return std::max(0, static_cast<int>(std::min(std::lround(Sharp(radius)),
                                                     static_cast<long>(Sharp(std::min(half.x, half.y))))));
    };
    const float edge = 1 / scale_; // the empty pixel around each box
    const auto box = [&](const Area& at, float radius, Color top, Color bottom) {
        const int pixels = radiusFor(at, radius);
        if (pixels == 0) {
            Plain(at, Shown(top), Shown(bottom));
            return;
        }
        // The frame is one pixel larger on every side and its corners one pixel wider than the
        // radius, to match the empty rim in the picture.
        Stretched({at.min - edge, at.max + edge, static_cast<float>(pixels + 1) / scale_},
                  pictures_.RoundBox(pixels), Shown(top), Shown(bottom));
    };
    if (panel.shadow > 0) {
        const int softness = std::max(1, static_cast<int>(Sharp(panel.shadow)));
        const int radius = radiusFor(area, panel.radius);
        const float reach = static_cast<float>(softness) / scale_;
        const Color dark = Shown(panel.shadowColor.Get());
        // The drop is taken from both the lower and the upper edge, which moves the shadow down
        // without changing its size.
        Stretched({area.min - Vec2(reach, reach + panel.shadowDrop),
                   area.max + Vec2(reach, reach - panel.shadowDrop),
                   reach + static_cast<float>(radius) / scale_},
                  pictures_.Shadow(radius, softness), dark, dark);
    }
    const Color top = panel.color.Get(), bottom = panel.toColor.IsEmpty() ? top : panel.toColor.Get();
    const Color rim = panel.borderColor.Get();
    // Taking the border off the radius keeps both curves around the same centre: radius 12 with a
    // border of 3 leaves 9 inside.
    const float inner = std::max(0.0f, std::min(panel.radius, std::min(size.x, size.y) / 2) - panel.border);
    // A full box in the border's colour would shine through a translucent face, so only a ring is
    // drawn. Behind an opaque face the full box does, as the face covers all but its edge.
    if (top.a < 1 && panel.border > 0) {
        const int radius = radiusFor(area, panel.radius);
        const int thickness = std::min(radius, static_cast<int>(std::lround(Sharp(panel.border))));
        Stretched({area.min - edge, area.max + edge, static_cast<float>(radius + 1) / scale_},
                  pictures_.Ring(radius, thickness), Shown(rim), Shown(rim));
    } else if (panel.border > 0)
        box(area, panel.radius, rim, rim);
    Area face = Inset(area, panel.border);
    if (panel.lip > 0 && face.Size().y > panel.lip) {
        const Color lip =
            panel.lipColor.IsEmpty() ? Mixed(bottom, {0, 0, 0, bottom.a}, 0.4f) : panel.lipColor.Get();
        // The lip's box and the face overlap, so no gap shows at their round corners. With a face
        // from 0 to 40 and a lip of 6, the lip's box spans 0 to 34 and the face 6 to 40; the
        // lowest 6 stay visible.
        box({face.min, {face.max.x, face.max.y - panel.lip}}, inner, lip, lip);
        face.min.y += panel.lip;
    }
    if (top.a > 0 || bottom.a > 0)
        box(face, inner, top, bottom);
    if (panel.gloss > 0) {
        // The gloss lies on the upper half, away from the edges: on a face 100 high the inset is 5
        // and the light reaches from 52 to 95.
        const float inset = std::min(5.0f, face.Size().y * 0.12f);
        const Area light{{face.min.x + inset, face.min.y + face.Size().y * 0.52f}, face.max - inset};
        const Color strong{1, 1, 1, panel.gloss}, weak{1, 1, 1, panel.gloss * 0.45f};
        if (light.Size().x > 0 && light.Size().y > 0)
            box(light, std::max(0.0f, inner - inset), strong, weak);
    }
}

void DrawListBrush::Glyphs(const TextLayout& text, Vec2 lowerLeft, float grown, float drop, const Color* rim)
{
    const float size = text.fontSize;
    // Larger letters use the picture of the largest size, and `unit` stretches it to the size that
    // is wanted.
    const float pixels = std::min(Sharp(size), Pictures::LargestLetter);
    // Rims go in quarter pixels, so that similar sizes share pictures: 1.65 becomes 1.75.
    const float rimPixels = std::round(pixels * grown * 4) / 4;
    const float unit = size / pixels; // local size of one picture pixel
    const Vec2 across = Vec2(right_.x, -right_.y) * unit, down = Vec2(-up_.x, up_.y) * unit;
    for (const TextLayout::Glyph& glyph : text.glyphs) {
        if (!glyph.file)
            continue;
        Vec2 pen = ToPixel(lowerLeft + glyph.place - Vec2(0, drop * size));
        float shift = 0;
        if (upright_) {
            // Small letters are placed by quarters of a pixel, which keeps their spacing even. A
            // pen at 10.6 gives 42 quarters, so the letter goes to pixel 10 with a picture shifted
            // by 0.5. From 40 pixels on whole pixels will do, which saves pictures.
            const float quarters = std::floor(pen.x * 4 + 0.5f);
            const float whole = std::floor(quarters / 4);
            shift = pixels < 40 ? quarters / 4 - whole : 0;
            pen = {pixels < 40 ? whole : std::round(pen.x), std::round(pen.y)};
        }
        const AtlasPiece& piece = pictures_.Glyph(*glyph.file, glyph.index, pixels, shift, rimPixels);
        // Glyphs without an outline, such as spaces, have nothing to show.
        if (piece.size.x <= 0)
            continue;
        const Vec2 from = piece.offset, to = from + piece.size;
        const Color own = Shown(rim ? *rim : glyph.color);
        Quad({pen + across * from.x + down * from.y, pen + across * to.x + down * from.y,
              pen + across * to.x + down * to.y, pen + across * from.x + down * to.y},
             piece, own, own);
    }
}

void DrawListBrush::Draw(const TextLayout& text, const FontMaterial* look, Vec2 lowerLeft)
{
    // Glyphs and sprites read the brush's colour, so it is changed for a while and has to be put
    // back at the end.
    const Color own = color;
    if (look && look->outline > 0) {
        color = {1, 1, 1, own.a}; // the rim keeps its own colour
        const Color rim = look->outlineColor.Get();
        // The shadow is the rim drawn once more, lower down, and has to come before the rim that
        // covers it.
        if (look->shadow > 0)
            Glyphs(text, lowerLeft, look->outline, look->shadow, &rim);
        Glyphs(text, lowerLeft, look->outline, 0, &rim);
        color = own;
    }
    Glyphs(text, lowerLeft, 0, 0, nullptr);
    // Sprites in the text keep their own colours too and only fade along with it.
    color = {1, 1, 1, own.a};
    for (const TextLayout::Glyph& glyph : text.glyphs)
        if (glyph.sprite) {
            // The sprite is a square a little narrower than its advance, centred in it: an advance
            // of 20 gives a side of 18.8 with 0.6 free on the left and right.
            const float side = glyph.advance * 0.94f;
            const Vec2 corner =
                lowerLeft + glyph.place + Vec2((glyph.advance - side) / 2, 0.36f * text.fontSize - side / 2);
            glyph.sprite->Draw(*this, {corner, corner + side});
        }
    color = own;
}

void DrawListBrush::Draw(const std::shared_ptr<RenderTexture>& texture, const Area& area)
{
    const Vec2 a = ToPixel({area.min.x, area.max.y}), b = ToPixel(area.max),
               c = ToPixel({area.max.x, area.min.y}), d = ToPixel(area.min);
    // The library sets this texture for the one quad and then restores the previous one, so atlas_
    // stays correct.
    list_->AddImageQuad(screen_.TextureId(texture), {a.x, a.y}, {b.x, b.y}, {c.x, c.y}, {d.x, d.y}, {0, 0},
                        {1, 0}, {1, 1}, {0, 1}, Packed(Shown({})));
}

bool DrawListBrush::IsClipped(const Area& area) const
{
    const ImVec4 clip = list_->_CmdHeader.ClipRect;
    const Vec2 middle = ToPixel(area.Center());
    // Half the diagonal reaches every corner however the area is turned; the 60 units on top leave
    // room for what is drawn outside it. An area of 60 by 80 at scale 2 gives (50 + 60) * 2 = 220
    // pixels.
    const float reach = (glm::length(area.Size()) / 2 + 60) * std::max(glm::length(right_), glm::length(up_));
    return middle.x + reach < clip.x || middle.y + reach < clip.y || middle.x - reach > clip.z ||
           middle.y - reach > clip.w;
}

void DrawListBrush::PushClip(const Area& area)
{
    // A place that is no number shows nothing; the library would end the game for it.
    const bool isSound = area.min.x <= area.max.x && area.min.y <= area.max.y;
    const Area pixels = isSound ? area : Area();
    // The area counts y from below, the library from above. Rounding outwards keeps pixels that
    // are only partly covered, and the last argument keeps the clip within the one around it.
    list_->PushClipRect({std::floor(pixels.min.x), std::floor(display_.y - pixels.max.y)},
                        {std::ceil(pixels.max.x), std::ceil(display_.y - pixels.min.y)}, true);
}

void DrawListBrush::PopClip()
{
    list_->PopClipRect();
}

// With an area it starts a clip, with null it ends both the clip and the cut by the clock. Only
// one clip is remembered, so a null call belongs between two areas.
void DrawListBrush::ShowOnly(const Area* area)
{
    if (area) {
        const Vec2 a = ToPixel(area->min), b = ToPixel(area->max);
        // PushClip wants y from below, so it is turned back: on a display 600 high, rows 100 to
        // 200 become 400 to 500. The min and max keep the order right for mirrored graphics.
        PushClip({{std::min(a.x, b.x), display_.y - std::max(a.y, b.y)},
                  {std::max(a.x, b.x), display_.y - std::min(a.y, b.y)}});
        clipped_ = true;
        return;
    }
    if (std::exchange(clipped_, false))
        PopClip();
    if (clock_ < 1)
        CutClockwise();
}

// Only notes where the cut begins; the cutting happens when ShowOnly is called with null or the
// atlas changes.
void DrawListBrush::ShowClockwise(float part, const Area& area)
{
    clockCenter_ = ToPixel(area.Center());
    CutFromHere(part);
}

void DrawListBrush::CutFromHere(float part)
{
    clock_ = part;
    clockFirst_ = list_->IdxBuffer.Size;
    clockVertex_ = list_->_VtxCurrentIdx;
}

// Cuts the triangles drawn since ShowClockwise along the hands of the clock.
void DrawListBrush::CutClockwise()
{
    // Back to 1 first, which means that no cut is pending.
    const float part = std::exchange(clock_, 1.0f);
    const int indexCount = list_->IdxBuffer.Size - clockFirst_;
    const unsigned vertexCount = list_->_VtxCurrentIdx - clockVertex_;
    // A lower vertex number means that the library has started a new range since, where the noted
    // start no longer applies; the triangles then stay whole.
    if (indexCount <= 0 || list_->_VtxCurrentIdx < clockVertex_)
        return;
    // The corners are copied, because the cut pieces are written over the same part of the
    // buffers.
    std::vector<std::vector<ImDrawVert>> triangles;
    const ImDrawVert* vertices = list_->VtxBuffer.Data + list_->_CmdHeader.VtxOffset;
    for (int i = clockFirst_; i + 2 < list_->IdxBuffer.Size; i += 3)
        triangles.push_back({vertices[list_->IdxBuffer[i]], vertices[list_->IdxBuffer[i + 1]],
                             vertices[list_->IdxBuffer[i + 2]]});
    list_->PrimUnreserve(indexCount, static_cast<int>(vertexCount));
    // Taking back the space doesn't reset the vertex counter, and new indices would point past
    // their vertices.
    list_->_VtxCurrentIdx = clockVertex_;

    const float angle = part * 6.2831853f;
    // The hand starts at the top and goes clockwise, with y down: a quarter gives (1, 0), pointing
    // right.
    const Vec2 hand(std::sin(angle), -std::cos(angle));
    const Vec2 center = clockCenter_;
    const auto right = [center](ImVec2 p) { return p.x - center.x; };
    const auto left = [center](ImVec2 p) { return center.x - p.x; };
    // Not negative on the side that the hand has just passed: with the hand pointing right, that
    // is everything above the centre.
    const auto before = [center, hand](ImVec2 p) {
        return hand.y * (p.x - center.x) - hand.x * (p.y - center.y);
    };
    const auto write = [this](const std::vector<ImDrawVert>& polygon) {
        if (polygon.size() < 3)
            return;
        const auto count = static_cast<int>(polygon.size());
        list_->PrimReserve((count - 2) * 3, count);
        const unsigned start = list_->_VtxCurrentIdx;
        // A fan around the first corner: four corners give two triangles and 6 indices.
        for (int i = 2; i < count; ++i)
            for (const int corner : {0, i - 1, i})
                list_->PrimWriteIdx(static_cast<ImDrawIdx>(start + static_cast<unsigned>(corner)));
        for (const ImDrawVert& vertex : polygon)
            list_->PrimWriteVtx(vertex.pos, vertex.uv, vertex.col);
    };
    for (const auto& triangle : triangles) {
        const auto firstHalf = Cut(triangle, right);
        // One straight cut can only bound up to half a turn, so the halves are handled apart. At
        // 0.25 the right half is cut by the hand; at 0.75 the right half stays whole and the left
        // one keeps what is below the centre.
        if (part <= 0.5f) {
            write(Cut(firstHalf, before));
            continue;
        }
        write(firstHalf);
        write(Cut(Cut(triangle, left), before));
    }
}

} // namespace Engine
