#pragma once

#include "engine/ui/Path2D.h"

#include <vector>

namespace Engine {

// How much of each pixel a shape covers, 0…1; rows from the top.
struct Coverage
{
    Coverage(int width, int height)
        : width(width), height(height), values(static_cast<size_t>(width * height))
    {
    }
    int width, height;
    std::vector<float> values;

    // Both take points in pixels, y down.
    void Fill(const Path2D& path);
    void Stroke(const Path2D& path, float thickness); // with round ends and corners

    Coverage Grown(float pixels) const;
    Coverage Blurred(int pixels) const;
};

} // namespace Engine
