#pragma once

#include "engine/content/Asset.h"
#include "engine/math/Math.h"
#include "engine/ui/Area.h"
#include "engine/ui/ThemeColor.h"

#include <memory>
#include <string>
#include <vector>

namespace Engine {

class Brush;
struct Path2D;

// A picture that is sharp at any size.
class Sprite : public Asset
{
public:
    virtual void Draw(Brush& brush, const Area& area) const = 0;
};

// A small drawing of coloured shapes, the first at the bottom. Coordinates run from 0 to 100, y down.
class Icon final : public Sprite
{
public:
    struct Shape
    {
        // One or more of these.
        std::string path;          // "M10 10 L90 10 Q90 90 10 90 C… Z"
        std::vector<float> circle; // x, y, radius
        std::vector<float> box;    // x, y, width, height, corner radius
        std::vector<float> star;   // x, y, outer radius, inner radius, points, degrees turned

        ThemeColor color = "#FFFFFF";
        ThemeColor toColor; // at the bottom, for a gradient
        float line = 0;     // draws a line of this width with round ends; 0 fills the shape
        bool rim = true;    // counts for the dark rim around the whole

        void Describe(Fields& fields);
        bool AddTo(Path2D& path) const; // false when it cannot be read
    };
    void Describe(Fields& fields) override;
    void Draw(Brush& brush, const Area& area) const override;

    std::vector<std::shared_ptr<Icon>> over; // these are drawn first
    std::vector<Shape> shapes;
    float rim = 4;
    ThemeColor rimColor = "rim";
    float turn = 0; // degrees clockwise
    float size = 1; // of the drawing, about the middle
};

// A rounded box for buttons, cards, bars and windows. Lengths are in canvas units.
class Panel final : public Sprite
{
public:
    void Describe(Fields& fields) override;
    void Draw(Brush& brush, const Area& area) const override;

    ThemeColor color = "#FFFFFF";
    ThemeColor toColor; // at the bottom
    float radius = 24;  // at most half the smaller side
    float border = 0;
    ThemeColor borderColor = "rim";
    float lip = 0; // the thickness that is seen below the face
    ThemeColor lipColor;
    float gloss = 0;  // 0…1: a lighter upper half
    float shadow = 0; // how far it reaches
    float shadowDrop = 0;
    ThemeColor shadowColor = "#00000066";
};

} // namespace Engine
