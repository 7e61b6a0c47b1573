#pragma once

#include "engine/content/Asset.h"
#include "engine/math/Math.h"
#include "engine/ui/Area.h"

#include <memory>
#include <string>
#include <vector>

namespace Engine {

class Brush;

// A picture by name: an icon or a panel of the theme. Sharp at any size.
class Sprite : public Asset
{
public:
    virtual void Draw(Brush& brush, const Area& area, float fill) const = 0;
    virtual Vec2 NaturalSize() const { return {100, 100}; }
};

// A small drawing of coloured shapes, the first at the bottom. Coordinates run from 0 to 100,
// y down, as in drawing programs.
class Icon final : public Sprite
{
public:
    struct Shape
    {
        // One of these says what it is.
        std::string path;          // "M10 10 L90 10 Q90 90 10 90 C… Z"
        std::vector<float> circle; // x, y, radius
        std::vector<float> box;    // x, y, width, height, corner radius
        std::vector<float> star;   // x, y, outer radius, inner radius, points, degrees turned

        std::string color = "white"; // as for graphics
        std::string toColor;         // at the bottom, for a gradient
        float line = 0;              // drawn as a line of this width with round ends; 0 fills it
        void Describe(Fields& fields);
    };
    void Describe(Fields& fields) override;
    void Draw(Brush& brush, const Area& area, float fill) const override;

    std::vector<Shape> shapes;
    float outline = 5; // a dark rim around the whole drawing
    std::string outlineColor = "outline";
    float turn = 0;                        // degrees
    std::vector<std::shared_ptr<Icon>> of; // other icons drawn first, for variations
};

// A rounded box for buttons, cards, bars and windows. Lengths in canvas units.
class Panel final : public Sprite
{
public:
    void Describe(Fields& fields) override;
    void Draw(Brush& brush, const Area& area, float fill) const override;

    std::string color = "white";
    std::string toColor; // at the bottom
    float radius = 24;   // more than half the height makes a pill
    float border = 0;
    std::string borderColor = "outline";
    float lip = 0; // the thickness seen below the face
    std::string lipColor;
    float gloss = 0;  // 0…1: a light upper half
    float shadow = 0; // how far its soft shadow reaches
    float shadowDrop = 0;
};

} // namespace Engine
