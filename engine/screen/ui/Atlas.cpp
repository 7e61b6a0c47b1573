/*
 * Packs many small pictures into one square texture, in rows from the top down, each row as high
 * as its tallest picture. Add writes to a copy in memory and widens the range of changed rows;
 * Upload sends that range to the texture. So Upload has to run between the last Add and the
 * drawing, or new pictures are missing from the texture.
 */
#include "engine/screen/ui/Atlas.h"

#include <OgreHardwarePixelBuffer.h>
#include <OgreTextureManager.h>

namespace Engine {

namespace {

int made = 0; // textures need names of their own

}

Atlas::Atlas()
    : texture_(Ogre::TextureManager::getSingleton().createManual(
          "interface pictures " + std::to_string(++made), Ogre::RGN_DEFAULT, Ogre::TEX_TYPE_2D, Size, Size, 0,
          Ogre::PF_BYTE_RGBA))
{
    pixels_.reserve(static_cast<size_t>(Size) * Size);
    // As the first picture it lies in the upper left corner, where White points: 2 pixels in is
    // the middle of these 4, so filtering picks up no other colour.
    Add(4, 4, std::vector<uint32_t>(16, 0xFFFFFFFF)); // White
}

Atlas::~Atlas()
{
    // At shutdown the manager may be gone before the atlas.
    if (Ogre::TextureManager::getSingletonPtr())
        Ogre::TextureManager::getSingleton().remove(texture_);
}

void* Atlas::Id() const
{
    return reinterpret_cast<void*>(static_cast<uintptr_t>(texture_->getHandle()));
}

void Atlas::Upload()
{
    if (changedFrom_ >= changedTo_)
        return;
    const auto from = static_cast<uint32_t>(changedFrom_), to = static_cast<uint32_t>(changedTo_);
    texture_->getBuffer()->blitFromMemory(
        Ogre::PixelBox(Size, to - from, 1, Ogre::PF_BYTE_RGBA, &pixels_[static_cast<size_t>(from) * Size]),
        Ogre::Box(0, from, Size, to));
    // A start above the end means that nothing changed; the next Add sets both through min and
    // max.
    changedFrom_ = Size;
    changedTo_ = 0;
}

std::optional<AtlasPiece> Atlas::Add(int width, int height, const std::vector<uint32_t>& pixels)
{
    // An empty pixel between neighbours keeps them apart when a picture is stretched.
    if (x_ + width + 1 > Size) {
        x_ = 0;
        y_ += rowHeight_;
        rowHeight_ = 0;
    }
    if (width + 1 > Size || y_ + height + 1 > Size)
        return {};
    pixels_.resize(std::max(pixels_.size(), static_cast<size_t>(y_ + height + 1) * Size));
    const auto row = [this](int y) { return pixels_.begin() + static_cast<std::ptrdiff_t>(y) * Size + x_; };
    // Goes one row and one column beyond the picture: 10 by 8 pixels take up 11 by 9.
    for (int y = 0; y <= height; ++y) {
        std::fill_n(row(y_ + y), width + 1, 0u);
        if (y < height)
            std::copy_n(pixels.begin() + static_cast<std::ptrdiff_t>(y) * width, width, row(y_ + y));
    }
    changedFrom_ = std::min(changedFrom_, y_);
    changedTo_ = std::max(changedTo_, y_ + height + 1);
    const Vec2 corner(x_, y_), size(width, height);
    x_ += width + 1;
    rowHeight_ = std::max(rowHeight_, height + 1);
    return AtlasPiece{Id(), corner / static_cast<float>(Size), (corner + size) / static_cast<float>(Size),
                      size, Vec2(0)};
}

} // namespace Engine
