#pragma once

#include "engine/screen/FormMeshes.h"
#include "engine/screen/SolidBatch.h"

#include <vector>

namespace Engine {

// A piece of scenery behind which somebody may stand. It fades while he does.
class Cover
{
public:
    struct Part
    {
        FormMeshes::Kind mesh;
        SolidInstance solid;
    };
    void Clear(); // of its parts; how far it has faded stays
    void Add(const Part& part);
    const std::vector<Part>& Parts() const { return parts_; }

    // Whether the eye sees no more of who stands there than his feet or his hair.
    bool Hides(Vec3 feet, Vec3 eye) const;

    void Fade(bool hides, float seconds);
    float Opacity() const { return opacity_; }
    bool IsFading() const { return opacity_ < 1; }

private:
    std::vector<Part> parts_;
    Vec3 low_{1e9f}, high_{-1e9f};
    float opacity_ = 1;
    float patience_ = 0; // seconds until it comes back
};

} // namespace Engine
