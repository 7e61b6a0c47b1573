#pragma once

#include "engine/math/Math.h"

#include <OgreTexture.h>

#include <cstdint>
#include <optional>
#include <vector>

namespace Engine {

// A place in an atlas.
struct AtlasPiece
{
    void* atlas = nullptr; // its Id
    Vec2 uvMin{0}, uvMax{0};
    Vec2 size{0};   // pixels
    Vec2 offset{0}; // from its origin to its upper left corner, pixels
};

// A texture with many small pictures of the interface, so that few draw calls are needed.
class Atlas
{
public:
    static constexpr int Size = 2048;

    Atlas();
    ~Atlas();
    // Pixels as RGBA. None when there is no room left.
    std::optional<AtlasPiece> Add(int width, int height, const std::vector<uint32_t>& pixels);
    void Upload(); // what was added since, in one go: before it is drawn
    void* Id() const;
    static Vec2 White() { return Vec2(2.0f / Size); } // a place that is fully white in every atlas

private:
    Ogre::TexturePtr texture_;
    std::vector<uint32_t> pixels_;           // the texture's content, as far as it is filled
    int changedFrom_ = Size, changedTo_ = 0; // rows
    int x_ = 0, y_ = 0, rowHeight_ = 0;
};

} // namespace Engine
