#pragma once

#include "engine/math/Math.h"

#include <OgreTexture.h>

#include <cstdint>
#include <optional>
#include <vector>

namespace Engine {

// A place in the atlas.
struct AtlasPiece
{
    Vec2 uvMin{0}, uvMax{0};
    Vec2 size{0};   // pixels
    Vec2 offset{0}; // from its origin to its upper left corner, pixels
};

// One texture with every small picture of the interface, so that few draw calls are needed.
class Atlas
{
public:
    static constexpr int Size = 2048;

    Atlas();
    ~Atlas();
    // Pixels as RGBA. None when there is no room left.
    std::optional<AtlasPiece> Add(int width, int height, const std::vector<uint32_t>& pixels);
    void Clear();
    void Upload(); // what was added since, in one go: before it is drawn
    void* Id() const;
    Vec2 White() const { return white_; } // a fully white place

private:
    Ogre::TexturePtr texture_;
    std::vector<uint32_t> pixels_;           // the texture's content
    int changedFrom_ = Size, changedTo_ = 0; // rows
    Vec2 white_{0};
    int x_ = 0, y_ = 0, rowHeight_ = 0;
};

} // namespace Engine
