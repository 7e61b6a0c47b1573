#include "engine/screen/ParticleFlight.h"

#include "engine/scene/SceneObject.h"
#include "engine/visual/Particles.h"

#include <algorithm>
#include <cmath>

namespace Engine {

float ParticleFlight::Between(Vec2 range)
{
    return std::uniform_real_distribution<float>(std::min(range.x, range.y),
                                                 std::max(range.x, range.y))(chance_);
}

void ParticleFlight::Follow(const Particles& source, float seconds)
{
    if (clearings_ != source.Clearings()) {
        clearings_ = source.Clearings();
        particles_.clear();
    }
    for (Particle& particle : particles_) {
        particle.age += seconds;
        particle.velocity.y -= source.gravity * seconds;
        particle.velocity *= std::max(0.0f, 1 - source.drag * seconds);
        particle.position += particle.velocity * seconds;
        particle.turn += particle.spin * seconds;
    }
    std::erase_if(particles_, [](const Particle& particle) { return particle.age >= particle.lifetime; });

    if (starts_ != source.Starts()) {
        starts_ = source.Starts();
        emittedUntil_ = -1; // so that the burst of the first round is still due
        owed_ = 0;
    }
    if (!source.IsEmitting() && emittedUntil_ >= 0)
        return;
    const double now = source.Age() - source.delay;
    if (now < 0)
        return;
    const double length = std::max(source.duration, 0.01f);
    const auto round = static_cast<int64_t>(std::floor(now / length));
    const auto roundBefore =
        emittedUntil_ < 0 ? -1 : static_cast<int64_t>(std::floor(emittedUntil_ / length));
    if (round != roundBefore && (source.looping || roundBefore < 0))
        Emit(source, source.burst);
    owed_ += source.rate * static_cast<float>(std::min(now - std::max(emittedUntil_, 0.0), 0.25));
    Emit(source, static_cast<int>(owed_));
    owed_ -= std::floor(owed_);
    emittedUntil_ = now;
}

void ParticleFlight::Emit(const Particles& source, int count)
{
    const Transform& object = source.GetTransform();
    const auto ball = [this] {
        Vec3 point;
        do
            point = {Between({-1, 1}), Between({-1, 1}), Between({-1, 1})};
        while (glm::dot(point, point) > 1 || glm::dot(point, point) < 1e-4f);
        return point;
    };
    const float scale = source.carried ? 1 : object.Scale().y;
    for (int i = 0; i < count; ++i) {
        const float tilt = glm::radians(source.spread) * std::sqrt(Between({0, 1})),
                    around = Between({0, 6.2831853f});
        Vec3 way(std::sin(tilt) * std::cos(around), std::sin(tilt) * std::sin(around), std::cos(tilt));
        Vec3 start = ball() * source.radius;
        if (!source.carried) {
            way = object.Rotation() * way;
            start = object.Position() + start * scale;
        }
        const float mix = Between({0, 1});
        const Color a = source.color, b = source.color2;
        particles_.push_back(
            {start,
             way * (Between(source.speed) * scale),
             {Lerp(a.r, b.r, mix), Lerp(a.g, b.g, mix), Lerp(a.b, b.b, mix), Lerp(a.a, b.a, mix)},
             Between(source.size) * scale,
             Between({0, 6.2831853f}),
             Between({-4, 4}),
             0,
             Between(source.lifetime)});
    }
}

} // namespace Engine
