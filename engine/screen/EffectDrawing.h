#pragma once

#include "engine/screen/ParticleFlight.h"
#include "engine/screen/QuadBatch.h"

#include <unordered_map>

namespace Engine {

class GroundMarker;
class Line;
class Shaders;
class Trail;
class Visuals;

// Draws what is thin and see-through: signs on the ground, bands, trails and particles.
class EffectDrawing
{
public:
    EffectDrawing(Ogre::SceneManager& scene, Shaders& shaders);
    // `eye` is the main camera's place, turned towards what it looks at.
    void Follow(Visuals& visuals, Vec3 eye, Quat eyeRotation, double gameTime);

private:
    using Quad = std::array<QuadVertex, 4>;
    void Add(const GroundMarker& marker);
    void Add(const Line& line);
    void Add(const Trail& trail, double gameTime);
    void AddBand(const std::vector<Vec3>& points, const std::vector<float>& widths,
                 const std::vector<Color>& colors, bool flat, Vec4 first, Vec4 second);
    void AddParticles(Visuals& visuals, float seconds);

    QuadBatch batch_;
    std::vector<Quad> quads_;
    std::vector<std::pair<float, Quad>> particles_; // with their distance
    std::unordered_map<const Particles*, ParticleFlight> flights_;
    Vec3 eye_{0};
    Quat eyeRotation_ = NoRotation;
    double lastTime_ = 0;
};

} // namespace Engine
