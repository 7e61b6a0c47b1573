/*
 * Draws the pictures that the interface needs, such as letters, icons, round boxes, rings and
 * shadows, and keeps them in atlases. A request builds a key from all that changes the look, and
 * Find returns the known piece or draws it through coverage values into the newest atlas, adding
 * another when that is full. ForgetOldest runs before a frame is drawn: it drops surplus atlases
 * with their pieces and renews the budget for icons. Upload runs after the frame's last request.
 */
#include "engine/screen/ui/Pictures.h"

#include "engine/math/Colors.h"
#include "engine/screen/ui/Raster.h"
#include "engine/ui/FontFile.h"
#include "engine/ui/Sprite.h"
#include "engine/visual/Material.h"

#include <algorithm>
#include <cmath>

namespace Engine {

namespace {

constexpr size_t MostAtlases = 2; // more within a single picture, if it needs them
// Counts the pixels of icons drawn anew in a frame, so that many new icons at once are spread over
// several frames.
constexpr int MostIconPixels = 200'000;

const char roundBox = 0, ring = 0, shadow = 0, hole = 0; // their addresses tell the kinds apart

Path2D Placed(Path2D path, Vec2 scale, Vec2 offset)
{
    for (Path2D::Line& line : path.lines)
        for (Vec2& point : line.points)
            point = point * scale + offset;
    return path;
}

// A square picture with a round box in it, `inset` pixels away from each side.
Coverage Box(int size, float radius, float inset)
{
    Path2D path;
    path.AddBox(Vec2(inset), Vec2(static_cast<float>(size) - 2 * inset), radius);
    Coverage box(size, size);
    box.Fill(path);
    return box;
}

// An icon's shapes, put one over the other.
class IconDrawing
{
public:
    // Icons are described on a field of 100 by 100, which `size` pixels stand for; the margin is
    // added around it for what reaches outside.
    IconDrawing(const Icon& icon, int size, int margin, const Material* material)
        : size_(size + 2 * margin), margin_(margin), scale_(static_cast<float>(size) / 100),
          material_(material), colors_(static_cast<size_t>(size_ * size_), Color{0, 0, 0, 0}),
          rim_(size_, size_)
    {
        Add(icon, 0, 1);
        pixels_.resize(colors_.size());
        if (icon.rim <= 0) {
            std::transform(colors_.begin(), colors_.end(), pixels_.begin(), Packed);
            return;
        }
        const Coverage grown = rim_.Grown(icon.rim * scale_);
        const Color color = Shown(icon.rimColor);
        // Keeps the rim's colour at zero opacity, so that filtering at the edge doesn't blend
        // towards black.
        const uint32_t nothing = Packed({color.r, color.g, color.b, 0});
        for (size_t i = 0; i < colors_.size(); ++i) {
            if (grown.values[i] <= 0) { // far from every shape
                pixels_[i] = nothing;
                continue;
            }
            Color below = color;
            below.a *= grown.values[i];
            pixels_[i] = Packed(Over(colors_[i], below));
        }
    }
    const std::vector<uint32_t>& Pixels() const { return pixels_; }
    int Size() const { return size_; }

private:
    Color Shown(const ThemeColor& color) const
    {
        return material_ ? material_->Apply(color.Get()) : color.Get();
    }

    // Colours are not multiplied by their opacity, so the sum is divided by the joint one: half
    // over half gives 0.75, with weights of 2/3 for the top and 1/3 below. Where both are clear
    // that would divide by zero.
    static Color Over(Color top, Color below)
    {
        const float alpha = top.a + below.a * (1 - top.a);
        if (alpha <= 0)
            return {below.r, below.g, below.b, 0};
        const auto mix = [&](float a, float b) { return (a * top.a + b * below.a * (1 - top.a)) / alpha; };
        return {mix(top.r, below.r), mix(top.g, below.g), mix(top.b, below.b), alpha};
    }

    void Add(const Icon& icon, float turn, float size)
    {
        turn += icon.turn;
        size *= icon.size;
        // Lower icons come first, so that this icon's shapes lie on top; they take on its turn and
        // size as well.
        for (const auto& lower : icon.over)
            Add(*lower, turn, size);
        for (const Icon::Shape& shape : icon.shapes)
            Add(shape, turn, size);
    }

    void Add(const Icon::Shape& shape, float turn, float size)
    {
        Path2D path;
        shape.AddTo(path);
        const float c = std::cos(glm::radians(turn)) * size, s = std::sin(glm::radians(turn)) * size;
        for (Path2D::Line& line : path.lines)
            for (Vec2& p : line.points) {
                // Turns and scales around the middle of the field, then goes to pixels: with 50
                // pixels and a margin of 4, the middle lands at 25 + 4 = 29.
                const Vec2 away = p - Vec2(50);
                p = (Vec2(c * away.x - s * away.y, s * away.x + c * away.y) + Vec2(50)) * scale_ +
                    Vec2(margin_);
            }
        // A path without points leaves these bounds the wrong way round, which ends the method at
        // the check for an empty range below.
        Vec2 low(1e9f), high(-1e9f);
        for (const Path2D::Line& line : path.lines)
            for (const Vec2 p : line.points) {
                low = glm::min(low, p);
                high = glm::max(high, p);
            }
        // Most shapes are much smaller than the icon: only their own pixels are looked at.
        const float reach = shape.line * scale_ * size / 2 + 1;
        const auto inside = [this](float place) {
            return std::clamp(static_cast<int>(std::floor(place)), 0, size_);
        };
        const int left = inside(low.x - reach), right = inside(high.x + reach + 1);
        const int first = inside(low.y - reach), last = inside(high.y + reach + 1);
        if (left >= right || first >= last)
            return;
        // The coverage holds only the shape's own rectangle, so the path moves to that rectangle's
        // corner.
        for (Path2D::Line& line : path.lines)
            for (Vec2& p : line.points)
                p -= Vec2(left, first);
        Coverage drawn(right - left, last - first);
        if (shape.line > 0)
            drawn.Stroke(path, shape.line * scale_ * size);
        else
            drawn.Fill(path);
        const Color from = Shown(shape.color), to = shape.toColor.IsEmpty() ? from : Shown(shape.toColor);
        const float* covered = drawn.values.data();
        for (int y = first; y < last; ++y) {
            // Measured at the middle of the pixel row; a flat shape has no height to divide by and
            // takes the first colour.
            const float t =
                high.y > low.y ? Clamp01((static_cast<float>(y) + 0.5f - low.y) / (high.y - low.y)) : 0;
            const Color color = Mixed(from, to, t);
            for (int x = left; x < right; ++x, ++covered) {
                if (*covered <= 0)
                    continue;
                const auto i = static_cast<size_t>(y * size_ + x);
                colors_[i] = Over({color.r, color.g, color.b, color.a * *covered}, colors_[i]);
                // The larger value counts, so overlapping shapes don't add up to more than full
                // coverage.
                if (shape.rim)
                    rim_.values[i] = std::max(rim_.values[i], *covered);
            }
        }
    }

    int size_, margin_;
    float scale_;
    const Material* material_;
    std::vector<Color> colors_;
    Coverage rim_;
    std::vector<uint32_t> pixels_;
};

} // namespace

// Empty results are remembered too, so a glyph without an outline is examined only once.
const AtlasPiece& Pictures::Find(const Key& key, const std::function<AtlasPiece()>& draw)
{
    const auto known = pieces_.find(key);
    if (known != pieces_.end())
        return known->second;
    return pieces_[key] = draw();
}

std::vector<uint32_t> PixelsOf(const Icon& icon, int size)
{
    return IconDrawing(icon, size, 0, nullptr).Pixels();
}

void Pictures::ForgetOldest()
{
    drawn_ = 0;
    while (atlases_.size() > MostAtlases) {
        void* oldest = atlases_.front().Id();
        // Pieces refer to their atlas by its id, so they have to go along with it; they are drawn
        // again when next asked for.
        std::erase_if(pieces_, [oldest](const auto& entry) { return entry.second.atlas == oldest; });
        atlases_.pop_front();
    }
}

void Pictures::Upload()
{
    for (Atlas& atlas : atlases_)
        atlas.Upload();
}

AtlasPiece Pictures::AddPixels(int width, int height, const std::vector<uint32_t>& pixels)
{
    if (const auto piece = atlases_.back().Add(width, height, pixels))
        return *piece;
    // A picture too large even for an empty atlas yields an empty piece.
    return atlases_.emplace_back().Add(width, height, pixels).value_or(AtlasPiece());
}

AtlasPiece Pictures::Add(const Coverage& coverage)
{
    std::vector<uint32_t> pixels(coverage.values.size());
    // White with the coverage as opacity, so that the colour of the quad tints it: a coverage of
    // 0.5 becomes 128.
    for (size_t i = 0; i < pixels.size(); ++i)
        pixels[i] = 0xFFFFFF | static_cast<uint32_t>(Clamp01(coverage.values[i]) * 255 + 0.5f) << 24;
    return AddPixels(coverage.width, coverage.height, pixels);
}

const AtlasPiece& Pictures::Glyph(const FontFile& file, int glyph, float size, float shift, float grown)
{
    return Find({&file, static_cast<float>(glyph), size, shift, grown}, [&]() -> AtlasPiece {
        const Path2D outline = file.Outline(glyph);
        Vec2 low(1e9f), high(-1e9f);
        for (const Path2D::Line& line : outline.lines)
            for (const Vec2 p : line.points) {
                // Outlines have y going up and pictures have it going down, hence the negative
                // size.
                low = glm::min(low, p * Vec2(size, -size));
                high = glm::max(high, p * Vec2(size, -size));
            }
        if (low.x > high.x)
            return {};
        const float margin = grown + 1;
        // Whole pixels around the letter, with room for the rim and one empty pixel. A lowest x of
        // 0.3 without a rim gives floor(-0.7) = -1, which also becomes the offset from the pen.
        const Vec2 corner = glm::floor(low - margin), end = glm::ceil(high + Vec2(shift, 0) + margin);
        Coverage coverage(static_cast<int>(end.x - corner.x), static_cast<int>(end.y - corner.y));
        coverage.Fill(Placed(outline, {size, -size}, Vec2(shift, 0) - corner));
        AtlasPiece piece = Add(grown > 0 ? coverage.Grown(grown) : coverage);
        piece.offset = corner;
        return piece;
    });
}

const AtlasPiece& Pictures::OfIcon(const Icon& icon, int size, const Material* material)
{
    const Color tint = material ? material->tint : Color();
    const float look = tint.r + 16 * tint.g + 256 * tint.b;
    const Key key{&icon, static_cast<float>(size), look, material ? material->saturation : 1, tint.a};
    static const AtlasPiece later;
    // The check comes before drawing, so the icon that crosses the limit is still finished. Those
    // after it get an empty piece that is not remembered, and are tried again in a later frame.
    if (drawn_ >= MostIconPixels && !pieces_.contains(key))
        return later;
    return Find(key, [&] {
        // Room for the rim, 6 hundredths of the size more and a spare pixel: size 50 with a rim of
        // 4 gives 5 + 1 = 6.
        const int margin = static_cast<int>(std::ceil((icon.rim + 6) * static_cast<float>(size) / 100)) + 1;
        const IconDrawing drawing(icon, size, margin, material);
        drawn_ += drawing.Size() * drawing.Size();
        AtlasPiece piece = AddPixels(drawing.Size(), drawing.Size(), drawing.Pixels());
        piece.offset = Vec2(-margin);
        return piece;
    });
}

const AtlasPiece& Pictures::RoundBox(int radius)
{
    // Larger boxes share the largest picture, which is then stretched.
    radius = std::min(radius, LargestRadius);
    // One empty pixel on each side, two radii and one pixel in the middle to stretch: radius 4
    // gives 11.
    return Find({&roundBox, static_cast<float>(radius), 0, 0, 0},
                [&] { return Add(Box(2 * radius + 3, static_cast<float>(radius), 1)); });
}

const AtlasPiece& Pictures::Hole()
{
    // A full circle turned inside out, so only the corners around it are covered.
    return Find({&hole, 0, 0, 0, 0}, [&] {
        Coverage around = Box(2 * LargestRadius, static_cast<float>(LargestRadius), 0);
        for (float& value : around.values)
            value = 1 - value;
        return Add(around);
    });
}

const AtlasPiece& Pictures::Ring(int radius, int thickness)
{
    // Has to come before the radius is limited: at twice the largest radius the picture is
    // stretched to double, so its ring is half as thick.
    thickness = radius > LargestRadius ? thickness * LargestRadius / radius : thickness;
    radius = std::min(radius, LargestRadius);
    return Find({&ring, static_cast<float>(radius), static_cast<float>(thickness), 0, 0}, [&] {
        const int size = 2 * radius + 3;
        // The ring is what remains when a box smaller by the thickness on every side is taken from
        // the outer one.
        Coverage outer = Box(size, static_cast<float>(radius), 1);
        const Coverage inner =
            Box(size, static_cast<float>(std::max(0, radius - thickness)), static_cast<float>(thickness + 1));
        for (size_t i = 0; i < outer.values.size(); ++i)
            outer.values[i] -= inner.values[i];
        return Add(outer);
    });
}

const AtlasPiece& Pictures::Shadow(int radius, int softness)
{
    if (const int reach = radius + softness; reach > LargestRadius) {
        // Shrinks both in proportion, so that the stretched shadow keeps its look; at least one
        // pixel of softness remains.
        radius = radius * LargestRadius / reach;
        softness = std::max(1, LargestRadius - radius);
    }
    return Find({&shadow, static_cast<float>(radius), static_cast<float>(softness), 0, 0}, [&] {
        const int reach = radius + softness;
        // The blur needs `softness` free pixels on each side to fade out: radius 4 and softness 3
        // give 15 pixels with a solid box of 9 in the middle.
        return Add(
            Box(2 * reach + 1, static_cast<float>(radius), static_cast<float>(softness)).Blurred(softness));
    });
}

} // namespace Engine
