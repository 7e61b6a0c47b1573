#pragma once

#include "engine/math/Math.h"

#include <string_view>
#include <vector>

namespace Engine {

// Outlines of a drawing or a letter, as closed or open lines of points. Curves are already broken up.
struct Path2D
{
    struct Line
    {
        std::vector<Vec2> points;
        bool closed = true;
    };
    std::vector<Line> lines;

    void MoveTo(Vec2 p);
    void LineTo(Vec2 p);
    void CurveTo(Vec2 control, Vec2 p);
    void CurveTo(Vec2 control1, Vec2 control2, Vec2 p);
    void Close();

    void AddCircle(Vec2 center, float radius);
    void AddBox(Vec2 corner, Vec2 size, float radius);
    void AddStar(Vec2 center, float outer, float inner, int points, float degrees);
    // "M10 10 L90 10 Q90 90 10 90 C… Z": absolute coordinates. False when it cannot be read.
    bool Add(std::string_view text);

private:
    static constexpr int Steps = 12; // of a curve
};

} // namespace Engine
