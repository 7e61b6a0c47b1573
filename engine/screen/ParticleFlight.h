#pragma once

#include "engine/math/Math.h"
#include "engine/scene/Ref.h"

#include <cstdint>
#include <random>
#include <vector>

namespace Engine {

class Particles;

// The single particles of one source, as the player sees them.
class ParticleFlight
{
public:
    struct Particle
    {
        Vec3 position, velocity;
        Color color;
        float size, turn, spin;
        float age = 0, lifetime;
    };

    void Follow(const Particles& source, float seconds);
    const std::vector<Particle>& All() const { return particles_; }
    bool seen = true; // for the owner to find those whose source is gone

private:
    void Emit(const Particles& source, float age);
    static void Move(Particle& particle, const Particles& source, float seconds);
    float Between(Vec2 range);

    Ref<const Particles> source_;
    std::vector<Particle> particles_;
    std::minstd_rand chance_;
    uint32_t starts_ = 0, clearings_ = 0;
    double emittedFor_ = 0;
    int64_t rounds_ = 0;
};

} // namespace Engine
