#include "engine/ui/FontFile.h"

#include <fstream>
#include <stdexcept>

#pragma GCC diagnostic push
#pragma GCC diagnostic ignored "-Wunused-function"
#pragma GCC diagnostic ignored "-Wsign-compare"
#pragma GCC diagnostic ignored "-Wunused-parameter"
#define STBTT_STATIC // the screen's libraries bring their own copy
#define STB_TRUETYPE_IMPLEMENTATION
#include <stb/stb_truetype.h>
#pragma GCC diagnostic pop

namespace Engine {

struct FontFile::Reader
{
    stbtt_fontinfo info;
};

FontFile::FontFile(const std::string& path) : reader_(std::make_unique<Reader>())
{
    std::ifstream file(path, std::ios::binary);
    data_.assign(std::istreambuf_iterator<char>(file), {});
    const auto* bytes = reinterpret_cast<const unsigned char*>(data_.data());
    if (data_.size() < 12 || !stbtt_InitFont(&reader_->info, bytes, stbtt_GetFontOffsetForIndex(bytes, 0)))
        throw std::runtime_error("the font " + path +
                                 " is missing or cannot be read; packages.txt names its package");
    scale_ = stbtt_ScaleForPixelHeight(&reader_->info, 1);
    int x0, y0, x1, y1;
    if (stbtt_GetCodepointBox(&reader_->info, 'H', &x0, &y0, &x1, &y1))
        capitalHeight_ = static_cast<float>(y1) * scale_;
}

FontFile::~FontFile() = default;

int FontFile::GlyphOf(uint32_t character) const
{
    return stbtt_FindGlyphIndex(&reader_->info, static_cast<int>(character));
}

float FontFile::Advance(int glyph) const
{
    int advance, bearing;
    stbtt_GetGlyphHMetrics(&reader_->info, glyph, &advance, &bearing);
    return static_cast<float>(advance) * scale_;
}

float FontFile::Kerning(int glyph, int next) const
{
    return static_cast<float>(stbtt_GetGlyphKernAdvance(&reader_->info, glyph, next)) * scale_;
}

Path2D FontFile::Outline(int glyph) const
{
    Path2D path;
    stbtt_vertex* vertices = nullptr;
    const int count = stbtt_GetGlyphShape(&reader_->info, glyph, &vertices);
    const auto point = [this](int x, int y) { return Vec2(x, y) * scale_; };
    for (int i = 0; i < count; ++i) {
        const stbtt_vertex& v = vertices[i];
        if (v.type == STBTT_vmove)
            path.MoveTo(point(v.x, v.y));
        else if (v.type == STBTT_vline)
            path.LineTo(point(v.x, v.y));
        else if (v.type == STBTT_vcurve)
            path.CurveTo(point(v.cx, v.cy), point(v.x, v.y));
        else
            path.CurveTo(point(v.cx, v.cy), point(v.cx1, v.cy1), point(v.x, v.y));
        path.Close();
    }
    stbtt_FreeShape(&reader_->info, vertices);
    return path;
}

} // namespace Engine
