/*
 * Simulates and draws short-lived sprites on a canvas. Play emits a burst, after which OnUpdate
 * emits at a steady rate, moves the particles, pulls them towards the attractor if there is one
 * and removes those whose life is over. Draw only reads the particles and derives size and fade
 * from their age. Stop ends the emission alone, while Clear removes the particles without raising
 * Arrived.
 */
#include "engine/ui/UiParticles.h"

#include "engine/content/Fields.h"
#include "engine/scene/World.h"
#include "engine/ui/Brush.h"
#include "engine/ui/Sprite.h"

#include <cmath>

namespace Engine {

namespace {
const RegisterComponent<UiParticles> registration("UiParticles");
}

void UiParticles::Describe(Fields& fields)
{
    Graphic::Describe(fields);
    fields("sprites", sprites_)("attractor", attractor_)("burst", burst_)("rate", rate_);
    fields("seconds", seconds_)("loops", loops_)("playsOnEnable", playsOnEnable_)("life", life_);
    fields("speed", speed_)("size", size_)("spin", spin_)("direction", direction_)("spread", spread_);
    fields("gravity", gravity_)("drag", drag_);
    // Age is divided by life in OnUpdate and Draw, so a life of 0 must be kept out.
    fields.Check(life_.x > 0 && life_.y >= life_.x, "life", "two times above 0, the shorter first");
}

void UiParticles::OnEnabled()
{
    if (playsOnEnable_)
        Play();
}

void UiParticles::Play()
{
    playing_ = true;
    // Particles still in the air are kept, so a second Play adds to them.
    time_ = owed_ = 0;
    for (int i = 0; i < burst_; ++i)
        Emit();
}

void UiParticles::Stop()
{
    playing_ = false;
}

void UiParticles::Clear()
{
    particles_.clear();
}

void UiParticles::Emit()
{
    // The spread is centred on the direction: 90 with a spread of 60 gives 60 to 120 degrees.
    const float angle = glm::radians(direction_ + random_.Float(-spread_ / 2, spread_ / 2));
    const float speed = random_.Float(speed_.x, speed_.y);
    particles_.push_back({Vec2(0), speed * Vec2(std::cos(angle), std::sin(angle)), 0,
                          random_.Float(life_.x, life_.y), random_.Float(size_.x, size_.y),
                          random_.Float(0, 360), random_.Float(spin_.x, spin_.y)});
}

Vec2 UiParticles::ToTarget(const Particle& particle) const
{
    // Needs an attractor that exists; OnUpdate checks it before the call.
    return Vec2(GetTransform().ToLocal(attractor_->Position())) - particle.place;
}

void UiParticles::OnUpdate()
{
    const float passed = GetWorld().GetTime().UnscaledDelta();
    if (playing_) {
        time_ += passed;
        // Fractions carry over to later frames: 30 a second over 0.05 s makes 1.5, so one is
        // emitted and 0.5 stays owed.
        owed_ += rate_ * passed;
        for (; owed_ >= 1; --owed_)
            Emit();
        if (!loops_ && time_ >= seconds_)
            playing_ = false;
    }
    for (Particle& particle : particles_) {
        particle.age += passed;
        // The exponential makes the slowing independent of the frame rate: two steps of 0.01 s
        // brake as much as one of 0.02 s.
        particle.speed *= std::exp(-drag_ * passed);
        particle.speed.y -= gravity_ * passed;
        particle.angle += particle.spin * passed;
        particle.place += particle.speed * passed;
        // The pull grows until the particle arrives exactly at the end of its life.
        const float left = particle.life - particle.age, part = particle.age / particle.life;
        if (attractor_ && part > 0.35f && left > 0)
            particle.place += ToTarget(particle) * std::min(1.0f, passed / left * part);
    }
    auto ended =
        std::erase_if(particles_, [](const Particle& particle) { return particle.age >= particle.life; });
    // Raised after the particles are erased and outside any loop over them, so a handler may call
    // Play or Clear.
    for (; ended > 0 && attractor_; --ended)
        Arrived();
}

void UiParticles::Draw(Brush& brush, const Area&) const
{
    if (sprites_.empty())
        return;
    const Color color = brush.color;
    for (size_t i = 0; i < particles_.size(); ++i) {
        const Particle& particle = particles_[i];
        const float part = particle.age / particle.life;
        // Pops up at once; without a target it fades away at the end.
        const float size = particle.size * std::min(1.0f, 0.3f + part * 8) / 2;
        brush.color = color;
        // The fade covers the last third of the life: at 0.9 of it, the alpha is multiplied by
        // 0.3.
        if (!attractor_)
            brush.color.a *= std::min(1.0f, (1 - part) * 3);
        // Life never changes after Emit, so each particle keeps its sprite: with three sprites, a
        // life of 1 s gives 1000 % 3, the second one.
        const Sprite& sprite = *sprites_[static_cast<size_t>(particle.life * 1000) % sprites_.size()];
        const Area area{particle.place - size, particle.place + size};
        if (const auto* icon = dynamic_cast<const Icon*>(&sprite))
            brush.Draw(*icon, area, particle.angle);
        else
            sprite.Draw(brush, area);
    }
}

} // namespace Engine
