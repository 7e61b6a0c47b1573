/*
 * Simulates the particles of one source from its clocks and counters, at whatever pace pictures
 * are drawn. Follow compares the source's counters with those it remembers, moves the living
 * particles, drops the expired ones and then emits all that fell due since the last call. Emit
 * gives each new particle random values and uses Move to bring it to the age it would have by now.
 */
#include "engine/screen/ParticleFlight.h"

#include "engine/math/Colors.h"
#include "engine/scene/SceneObject.h"
#include "engine/visual/Particles.h"

#include <algorithm>
#include <cmath>

namespace Engine {

// The ends may come in either order, as the distribution requires the smaller one first.
float ParticleFlight::Between(Vec2 range)
{
    return std::uniform_real_distribution<float>(std::min(range.x, range.y),
                                                 std::max(range.x, range.y))(chance_);
}

void ParticleFlight::Follow(const Particles& source, float seconds)
{
    if (source_ != &source) { // another may stand where it stood
        *this = {};
        source_ = source;
    }
    if (clearings_ != source.Clearings()) {
        clearings_ = source.Clearings();
        particles_.clear();
    }
    // Before anything is emitted, since new particles are already brought up to date by Emit.
    for (Particle& particle : particles_)
        Move(particle, source, seconds);
    std::erase_if(particles_, [](const Particle& particle) { return particle.age >= particle.lifetime; });

    // A new start sets the emission back to zero but lets the particles in flight live on.
    if (starts_ != source.Starts()) {
        starts_ = source.Starts();
        emittedFor_ = 0;
        rounds_ = 0;
    }
    // All that was due since the last picture, each as old as it would be by now.
    const double age = source.Age(), until = source.EmittedFor();
    if (starts_ == 0 || until < 0)
        return;
    // What was emitted before this moment has outlived lifetime.y and isn't made at all, which
    // spares work after a long pause.
    const double oldest = age - static_cast<double>(source.lifetime.y);
    const auto length = static_cast<double>(std::max(source.duration, 0.01f));
    // A burst comes at the start of each round: looping with a duration of 2, an `until` of 5
    // gives bursts at 0, 2 and 4. Rounds too old are counted but not emitted.
    for (; static_cast<double>(rounds_) * length <= until && (rounds_ == 0 || source.looping); ++rounds_)
        if (static_cast<double>(rounds_) * length >= oldest)
            for (int i = 0; i < source.burst; ++i)
                Emit(source, static_cast<float>(age - static_cast<double>(rounds_) * length));
    if (source.rate > 0) {
        const auto rate = static_cast<double>(source.rate);
        // Particle i is due at i / rate. At 10 a second, from 0.25 to 0.52, these are numbers 3, 4
        // and 5, so none is lost or made twice between pictures.
        for (double i = std::floor(std::max(emittedFor_, oldest) * rate) + 1; i / rate <= until; ++i)
            Emit(source, static_cast<float>(age - i / rate));
    }
    emittedFor_ = std::max(emittedFor_, until);
}

void ParticleFlight::Emit(const Particles& source, float age)
{
    const Transform& object = source.GetTransform();
    // Random points in a cube are drawn until one lies in the unit ball, which spreads them
    // evenly; the very centre is left out.
    const auto ball = [this] {
        Vec3 point;
        do
            point = {Between({-1, 1}), Between({-1, 1}), Between({-1, 1})};
        while (glm::dot(point, point) > 1 || glm::dot(point, point) < 1e-4f);
        return point;
    };
    // Carried particles stay in the source's own space; the others are put into the world with its
    // present position, rotation and scale.
    const float scale = source.carried ? 1 : object.Scale().y;
    // The root keeps the directions from crowding around the middle of the cone: a draw of 0.25
    // already gives half the spread.
    const float tilt = glm::radians(source.spread) * std::sqrt(Between({0, 1}));
    const float around = Between({0, 6.2831853f});
    Vec3 way(std::sin(tilt) * std::cos(around), std::sin(tilt) * std::sin(around), std::cos(tilt));
    Vec3 start = ball() * source.radius;
    if (!source.carried) {
        way = object.Rotation() * way;
        start = object.Position() + start * scale;
    }
    const float mix = Between({0, 1});
    Particle particle{start,
                      way * (Between(source.speed) * scale),
                      Mixed(source.color, source.color2, mix),
                      Between(source.size) * scale,
                      Between({0, 6.2831853f}),
                      Between({-4, 4}),
                      0,
                      Between(source.lifetime)};
    Move(particle, source, age);
    if (particle.age < particle.lifetime)
        particles_.push_back(particle);
}

void ParticleFlight::Move(Particle& particle, const Particles& source, float seconds)
{
    particle.age += seconds;
    const Vec3 before = particle.velocity;
    particle.velocity.y -= source.gravity * seconds;
    particle.velocity *= std::exp(-source.drag * seconds);
    // Uses the mean of the old and new velocity, which is exact without drag. From rest, gravity
    // 10 for 0.1 seconds gives a speed of 1 downwards and a fall of 0.05.
    particle.position += (before + particle.velocity) * (seconds / 2);
    particle.turn += particle.spin * seconds;
}

} // namespace Engine
