/*
 * Builds outlines as lists of points, either from ready shapes or from a path text. MoveTo starts
 * a line, and LineTo, CurveTo and Close work on the last one, so the order of calls matters.
 * Curves become short straight pieces at once. Boxes and stars are added as closed lines of their
 * own, while a line from MoveTo stays open until Close.
 */
#include "engine/ui/Path2D.h"

#include <charconv>
#include <cmath>

namespace Engine {

void Path2D::MoveTo(Vec2 p)
{
    lines.push_back({{p}, false});
}

void Path2D::LineTo(Vec2 p)
{
    // Needs a line to exist already; Add checks that before it calls.
    lines.back().points.push_back(p);
}

void Path2D::CurveTo(Vec2 control, Vec2 p)
{
    // A copy, since LineTo may move the points in memory while they grow.
    const Vec2 from = lines.back().points.back();
    for (int i = 1; i <= Steps; ++i) {
        const float t = static_cast<float>(i) / Steps, s = 1 - t;
        // The start is already in the line, so i begins at 1, and t = 1 lands on p. From (0, 0)
        // over (50, 100) to (100, 0), step 6 gives (50, 50).
        LineTo(s * s * from + 2 * s * t * control + t * t * p);
    }
}

void Path2D::CurveTo(Vec2 control1, Vec2 control2, Vec2 p)
{
    const Vec2 from = lines.back().points.back();
    for (int i = 1; i <= Steps; ++i) {
        const float t = static_cast<float>(i) / Steps, s = 1 - t;
        LineTo(s * s * s * from + 3 * s * s * t * control1 + 3 * s * t * t * control2 + t * t * t * p);
    }
}

void Path2D::Close()
{
    if (!lines.empty())
        lines.back().closed = true;
}

void Path2D::AddCircle(Vec2 center, float radius)
{
    // With a radius of half the size, all four corner centres fall on the circle's centre.
    AddBox(center - radius, Vec2(2 * radius), radius);
}

void Path2D::AddBox(Vec2 corner, Vec2 size, float radius)
{
    radius = std::min({radius, size.x / 2, size.y / 2});
    const Vec2 centers[] = {corner + Vec2(size.x - radius, size.y - radius),
                            corner + Vec2(radius, size.y - radius), corner + Vec2(radius),
                            corner + Vec2(size.x - radius, radius)};
    Line line;
    // A rounded corner gets 17 points, a sharp one a single point at the corner itself.
    const int steps = radius > 0 ? 16 : 0;
    for (int quarter = 0; quarter < 4; ++quarter)
        for (int i = 0; i <= steps; ++i) {
            const float angle = (static_cast<float>(quarter) +
                                 (steps ? static_cast<float>(i) / static_cast<float>(steps) : 0)) *
                                1.5707963f;
            line.points.push_back(centers[quarter] + radius * Vec2(std::cos(angle), std::sin(angle)));
        }
    lines.push_back(std::move(line));
}

void Path2D::AddStar(Vec2 center, float outer, float inner, int points, float degrees)
{
    Line line;
    for (int i = 0; i < 2 * points; ++i) {
        // Tips and notches take turns, 180 / points degrees apart. Five points make steps of 36,
        // and with degrees at 0 the first tip lies at -90, towards negative y.
        const float angle =
            (degrees - 90 + 180.0f * static_cast<float>(i) / static_cast<float>(points)) * 0.017453293f;
        line.points.push_back(center + (i % 2 ? inner : outer) * Vec2(std::cos(angle), std::sin(angle)));
    }
    lines.push_back(std::move(line));
}

bool Path2D::Add(std::string_view text)
{
    // Kept from one round to the next, so further coordinates repeat the command without its
    // letter.
    char command = 0;
    const auto skip = [&text] {
        while (!text.empty() && (text.front() == ' ' || text.front() == ','))
            text.remove_prefix(1);
        return !text.empty();
    };
    while (skip()) {
        if (std::isalpha(static_cast<unsigned char>(text.front()))) {
            command = text.front();
            text.remove_prefix(1);
            if (command == 'Z') {
                Close();
                continue;
            }
        }
        const int count = command == 'M' || command == 'L' ? 1 : command == 'Q' ? 2 : command == 'C' ? 3 : 0;
        // Refuses unknown and lower-case letters, numbers after Z, and drawing before any line
        // exists. Lines read before a failure stay in the path.
        if (count == 0 || (lines.empty() && command != 'M'))
            return false;
        Vec2 p[3];
        for (int i = 0; i < 2 * count; ++i) {
            skip();
            const auto [end, error] =
                std::from_chars(text.data(), text.data() + text.size(), i % 2 ? p[i / 2].y : p[i / 2].x);
            // Also catches a text that ends too early, as an empty range holds no number.
            if (error != std::errc())
                return false;
            text.remove_prefix(static_cast<size_t>(end - text.data()));
        }
        if (command == 'M') {
            MoveTo(p[0]);
            // Further pairs after M are lines: "M10 10 90 10" moves to (10, 10) and draws to (90,
            // 10).
            command = 'L';
        } else if (command == 'L')
            LineTo(p[0]);
        else if (command == 'Q')
            CurveTo(p[0], p[1]);
        else
            CurveTo(p[0], p[1], p[2]);
    }
    return true;
}

} // namespace Engine
