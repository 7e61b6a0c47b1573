#pragma once

#include "engine/math/Math.h"
#include "engine/visual/Seen.h"

namespace Engine {

enum class MarkerKind
{
    Disc,
    Ring,
    Sector, // `angle` wide, around the object's z axis
    Strip,  // from the object along its z axis
    Splat,  // a blot of paint, each `seed` another one
    Shade   // the soft dark spot under a figure, on whatever ground is below it
};

// A sign on the ground: where a blow will land, how far a weapon reaches, who stands here.
class GroundMarker : public Seen<GroundMarker>
{
public:
    MarkerKind kind = MarkerKind::Disc;
    Vec2 size{2}; // width and length in metres; the first alone for round ones
    float angle = 60;
    Color color{1, 0.25f, 0.2f, 0.35f};
    Color edge{1, 0.4f, 0.3f, 0.9f};
    float edgeWidth = 0.07f;
    float fill = 0; // 0…1: how much of it is filled up, from the middle or the near end
    int seed = 0;

    void Describe(Fields& fields) override;
};

} // namespace Engine
