#pragma once

#include "engine/scene/Random.h"
#include "engine/ui/Graphic.h"

#include <vector>

namespace Engine {

class Sprite;

// Bursts of sprites that may be drawn to a target, such as coins to their counter. Moves in real time.
class UiParticles final : public Graphic
{
public:
    void Describe(Fields& fields) override;
    void OnEnabled() override;
    void OnUpdate() override;

    void Play();
    void Stop(); // no new ones; those in the air go on
    void Clear();
    bool IsPlaying() const { return playing_; }
    bool IsStopped() const { return !playing_ && particles_.empty(); }
    size_t Count() const { return particles_.size(); }

    // The place that the particles are drawn to; none lets them fly.
    void SetAttractor(SceneObject* target) { attractor_ = target; }

    void Draw(Brush& brush, const Area& area) const override;

private:
    struct Particle
    {
        Vec2 position, velocity; // pixels
        float age, life, size, angle, spin;
    };
    void Emit();

    std::shared_ptr<Sprite> sprite_;
    Ref<SceneObject> attractor_;
    std::vector<Particle> particles_;
    Random random_;
    int burst_ = 12;    // at once
    float rate_ = 0;    // then so many a second
    float seconds_ = 0; // for so long
    bool loops_ = false;
    bool playsOnEnable_ = false;
    Vec2 life_{0.8f, 1.2f}, speed_{200, 600}, size_{40, 60}, spin_{-180, 180}; // from, to
    float direction_ = 90, spread_ = 360;                                      // degrees; 90 is up
    float gravity_ = 0;
    bool playing_ = false;
    float time_ = 0, owed_ = 0;
};

} // namespace Engine
