#pragma once

#include <cstdint>

namespace Engine {

// A picture that a camera draws into and the interface can show. The window gives it pixels
// when somebody draws into it; without a window it is only a size.
class RenderTexture
{
public:
    RenderTexture(int width, int height) : width(width), height(height), number(++last) {}
    RenderTexture(const RenderTexture&) = delete;

    const int width, height;
    const uint64_t number; // never used twice

private:
    static inline uint64_t last = 0;
};

} // namespace Engine
