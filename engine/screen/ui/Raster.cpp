#include "engine/screen/ui/Raster.h"

#include <algorithm>
#include <cmath>

namespace Engine {

namespace {

// Adds the signed area right of an edge to the differences of each row; their running sum is the
// covered part of each pixel.
void AddEdge(std::vector<float>& rows, int width, int height, Vec2 from, Vec2 to)
{
    if (from.y == to.y)
        return;
    const float direction = from.y < to.y ? 1.0f : -1.0f;
    if (from.y > to.y)
        std::swap(from, to);
    const float slope = (to.x - from.x) / (to.y - from.y);
    const int first = std::max(0, static_cast<int>(std::floor(from.y)));
    const int last = std::min(height, static_cast<int>(std::ceil(to.y)));
    for (int y = first; y < last; ++y) {
        const float top = std::max(static_cast<float>(y), from.y);
        const float bottom = std::min(static_cast<float>(y + 1), to.y);
        const float d = (bottom - top) * direction;
        const auto limit = [width](float x) { return std::clamp(x, 0.0f, static_cast<float>(width)); };
        float x0 = limit(from.x + (top - from.y) * slope), x1 = limit(from.x + (bottom - from.y) * slope);
        if (x0 > x1)
            std::swap(x0, x1);
        float* row = rows.data() + static_cast<std::ptrdiff_t>(y) * (width + 2);
        const int left = static_cast<int>(x0), right = static_cast<int>(std::ceil(x1));
        if (right <= left + 1) {
            const float middle = (x0 + x1) / 2 - static_cast<float>(left);
            row[left] += d * (1 - middle);
            row[left + 1] += d * middle;
            continue;
        }
        // A flat edge crosses several pixels of this row.
        float covered = 0;
        for (int x = left; x < right; ++x) {
            const float a = std::max(x0, static_cast<float>(x)), b = std::min(x1, static_cast<float>(x + 1));
            const float part = (b - a) / (x1 - x0);    // of the edge, within this pixel
            const float before = (a - x0) / (x1 - x0); // of the edge, left of it
            const float inside = (a + b) / 2 - static_cast<float>(x);
            const float cover = before + part * (1 - inside); // of the pixel, by this row's strip
            row[x] += d * (cover - covered);
            covered = cover;
        }
        row[right] += d * (1 - covered);
    }
}

float DistanceToSegment(Vec2 p, Vec2 a, Vec2 b)
{
    const Vec2 way = b - a;
    const float length = glm::dot(way, way);
    const float t = length > 0 ? std::clamp(glm::dot(p - a, way) / length, 0.0f, 1.0f) : 0;
    return glm::distance(p, a + way * t);
}

// Squared distances along one line of pixels, from those already found across it.
void SpreadDistances(std::vector<float>& line, std::vector<float>& result)
{
    const int count = static_cast<int>(line.size());
    thread_local std::vector<int> lowest; // kept from line to line
    thread_local std::vector<float> borders;
    lowest.assign(line.size(), 0);
    borders.resize(line.size() + 1);
    int top = 0;
    borders[0] = -1e20f;
    borders[1] = 1e20f;
    const auto crossing = [&line](int a, int b) {
        return ((line[static_cast<size_t>(b)] + static_cast<float>(b * b)) -
                (line[static_cast<size_t>(a)] + static_cast<float>(a * a))) /
               static_cast<float>(2 * (b - a));
    };
    for (int i = 1; i < count; ++i) {
        float border = crossing(lowest[static_cast<size_t>(top)], i);
        while (border <= borders[static_cast<size_t>(top)])
            border = crossing(lowest[static_cast<size_t>(--top)], i);
        lowest[static_cast<size_t>(++top)] = i;
        borders[static_cast<size_t>(top)] = border;
        borders[static_cast<size_t>(top) + 1] = 1e20f;
    }
    top = 0;
    for (int i = 0; i < count; ++i) {
        while (borders[static_cast<size_t>(top) + 1] < static_cast<float>(i))
            ++top;
        const int from = lowest[static_cast<size_t>(top)];
        result[static_cast<size_t>(i)] =
            static_cast<float>((i - from) * (i - from)) + line[static_cast<size_t>(from)];
    }
}

} // namespace

void Coverage::Fill(const Path2D& path)
{
    std::vector<float> rows(static_cast<size_t>((width + 2) * height));
    float top = static_cast<float>(height), bottom = 0;
    for (const Path2D::Line& line : path.lines)
        for (size_t i = 0; i < line.points.size(); ++i) {
            top = std::min(top, line.points[i].y);
            bottom = std::max(bottom, line.points[i].y);
            AddEdge(rows, width, height, line.points[i], line.points[(i + 1) % line.points.size()]);
        }
    const int last = std::min(height, static_cast<int>(std::ceil(bottom)));
    for (int y = std::max(0, static_cast<int>(top)); y < last; ++y) {
        float sum = 0;
        for (int x = 0; x < width; ++x) {
            sum += rows[static_cast<size_t>(y * (width + 2) + x)];
            float& value = values[static_cast<size_t>(y * width + x)];
            const float covered = std::abs(sum); // rounding leaves traces beside the shape
            value = std::max(value, covered < 0.004f ? 0 : covered > 0.996f ? 1 : covered);
        }
    }
}

void Coverage::Stroke(const Path2D& path, float thickness)
{
    const float radius = thickness / 2 + 0.5f;
    for (const Path2D::Line& line : path.lines)
        for (size_t i = 0; i + (line.closed ? 0 : 1) < line.points.size() || i == 0; ++i) {
            const Vec2 a = line.points[i], b = line.points[(i + 1) % line.points.size()];
            const Vec2 low = glm::min(a, b) - radius, high = glm::max(a, b) + radius;
            for (int y = std::max(0, static_cast<int>(low.y));
                 y < std::min(height, static_cast<int>(high.y) + 1); ++y)
                for (int x = std::max(0, static_cast<int>(low.x));
                     x < std::min(width, static_cast<int>(high.x) + 1); ++x) {
                    float& value = values[static_cast<size_t>(y * width + x)];
                    const float distance = DistanceToSegment(Vec2(x, y) + 0.5f, a, b);
                    value = std::max(value, std::clamp(radius - distance, 0.0f, 1.0f));
                }
        }
}

Coverage Coverage::Grown(float pixels) const
{
    Coverage grown(width, height);
    // A half covered pixel has the edge in its middle.
    for (size_t i = 0; i < values.size(); ++i)
        grown.values[i] = values[i] >= 1 ? 0
                          : values[i] <= 0
                              ? 1e8f
                              : std::max(0.0f, 0.5f - values[i]) * std::max(0.0f, 0.5f - values[i]);
    std::vector<float> line(static_cast<size_t>(height)), result(line);
    for (int x = 0; x < width; ++x) {
        for (int y = 0; y < height; ++y)
            line[static_cast<size_t>(y)] = grown.values[static_cast<size_t>(y * width + x)];
        SpreadDistances(line, result);
        for (int y = 0; y < height; ++y)
            grown.values[static_cast<size_t>(y * width + x)] = result[static_cast<size_t>(y)];
    }
    line.resize(static_cast<size_t>(width));
    result.resize(static_cast<size_t>(width));
    for (int y = 0; y < height; ++y) {
        const auto row = grown.values.begin() + static_cast<std::ptrdiff_t>(y) * width;
        std::copy(row, row + width, line.begin());
        SpreadDistances(line, result);
        std::copy(result.begin(), result.end(), row);
    }
    const float farthest = (pixels + 0.5f) * (pixels + 0.5f);
    for (size_t i = 0; i < values.size(); ++i) {
        const float distance = grown.values[i]; // squared
        grown.values[i] = distance >= farthest
                              ? values[i]
                              : std::max(values[i], std::min(pixels + 0.5f - std::sqrt(distance), 1.0f));
    }
    return grown;
}

// Three passes of a plain average come close to a soft shadow.
Coverage Coverage::Blurred(int pixels) const
{
    Coverage blurred = *this;
    const int radius = std::max(1, pixels / 3);
    const auto along = [&](size_t start, size_t step, int count) {
        std::vector<float> line(static_cast<size_t>(count));
        for (int i = 0; i < count; ++i)
            line[static_cast<size_t>(i)] = blurred.values[start + static_cast<size_t>(i) * step];
        const auto at = [&](int i) { return line[static_cast<size_t>(std::clamp(i, 0, count - 1))]; };
        float sum = 0;
        for (int i = -radius; i <= radius; ++i)
            sum += at(i);
        for (int i = 0; i < count; ++i) {
            blurred.values[start + static_cast<size_t>(i) * step] = sum / static_cast<float>(2 * radius + 1);
            sum += at(i + radius + 1) - at(i - radius);
        }
    };
    for (int pass = 0; pass < 3; ++pass) {
        for (int y = 0; y < height; ++y)
            along(static_cast<size_t>(y * width), 1, width);
        for (int x = 0; x < width; ++x)
            along(static_cast<size_t>(x), static_cast<size_t>(width), height);
    }
    return blurred;
}

} // namespace Engine
