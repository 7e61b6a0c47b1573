#pragma once

#include "engine/scene/Event.h"
#include "engine/scene/Random.h"
#include "engine/ui/Graphic.h"

#include <vector>

namespace Engine {

class Sprite;

// Bursts of sprites that may be drawn to a target, such as coins to their counter. Moves in real time.
class UiParticles final : public Graphic, public Emitter
{
public:
    UiParticles() { takesTaps_ = false; }
    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnUpdate() override;

    void Play() override;
    void Stop() override; // no new ones; those in the air fly on
    void Clear();
    bool IsStopped() const { return !playing_ && particles_.empty(); }
    size_t Count() const { return particles_.size(); }

    // What the particles are drawn to and end at; none lets them fly.
    void SetAttractor(SceneObject* target) { attractor_ = target; }

    Event<> Arrived; // a particle, at the target

    void Draw(Brush& brush, const Area& area) const override;
    bool IsLoose() const override { return true; }

private:
    struct Particle
    {
        Vec2 place, speed; // canvas units, in the world's directions
        float age, life, size, angle, spin;
    };
    void Emit();
    Vec2 ToTarget(const Particle& particle) const;

    std::vector<std::shared_ptr<Sprite>> sprites_; // each particle takes one of them
    Ref<SceneObject> attractor_;
    int burst_ = 12;    // at once
    float rate_ = 0;    // then so many a second
    float seconds_ = 0; // for so long
    bool loops_ = false, playsOnEnable_ = false;
    Vec2 life_{0.8f, 1.2f}, speed_{200, 600}, size_{44, 60}, spin_{-180, 180}; // drawn between the two
    float direction_ = 90, spread_ = 360;                                      // degrees; 90 is up
    float gravity_ = 0, drag_ = 2;

    std::vector<Particle> particles_;
    Random random_; // its own: looks must not change the game's chance
    bool playing_ = false;
    float time_ = 0, owed_ = 0;
};

} // namespace Engine
