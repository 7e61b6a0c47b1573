#pragma once

#include "engine/screen/ui/Atlas.h"

#include <deque>
#include <functional>
#include <map>
#include <tuple>
#include <vector>

namespace Engine {

class FontFile;
class Icon;
class Material;
struct Coverage;

// Red, green, blue and alpha, one byte each; rows from the top.
std::vector<uint32_t> PixelsOf(const Icon& icon, int size);

// Draws letters, icons and the corners of panels at exactly the size they are shown, each once.
class Pictures
{
public:
    // Larger ones are stretched.
    static constexpr int LargestIcon = 400, LargestRadius = 160;
    static constexpr float LargestLetter = 400; // its font size

    // Between two pictures of the screen, none of whose pieces may be lost.
    void ForgetOldest();
    void Upload();
    void* NewestAtlas() const { return atlases_.back().Id(); }

    // `size` is the font size in pixels, `shift` the part of a pixel that the glyph begins at. A grown
    // one is the rim behind the letter. Origin: the pen on the baseline.
    const AtlasPiece& Glyph(const FontFile& file, int glyph, float size, float shift, float grown);
    // Origin: the upper left corner of its square of `size` pixels. Nothing when too much is new for one
    // picture of the screen: it is there in the next.
    const AtlasPiece& OfIcon(const Icon& icon, int size, const Material* material);

    // Boxes to be stretched in the middle. The first two have an empty pixel around them, so that
    // their edges stay smooth when they are turned.
    const AtlasPiece& RoundBox(int radius);
    const AtlasPiece& Hole(); // what is around a disc that fills its square
    const AtlasPiece& Ring(int radius, int thickness);
    const AtlasPiece& Shadow(int radius, int softness);

private:
    // What it shows, and up to four numbers that tell it from others.
    using Key = std::tuple<const void*, float, float, float, float>;
    const AtlasPiece& Find(const Key& key, const std::function<AtlasPiece()>& draw);
    AtlasPiece Add(const Coverage& coverage);
    AtlasPiece AddPixels(int width, int height, const std::vector<uint32_t>& pixels);

    std::deque<Atlas> atlases_{1}; // the last one is being filled
    std::map<Key, AtlasPiece> pieces_;
    int drawn_ = 0; // pixels of icons, for this picture of the screen
};

} // namespace Engine
