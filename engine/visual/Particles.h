#pragma once

#include "engine/math/Math.h"
#include "engine/visual/Seen.h"

#include <cstdint>

namespace Engine {

enum class ParticleLook
{
    Soft,  // a round glow
    Smoke, // a lumpy puff
    Spark, // a streak along its flight
    Star,
    Ring,     // a growing circle
    Confetti, // small turning leaves of paper
    Drop,
    Heart,
    Coin
};

// A source of many small things that fly and fade. Whether it plays and for how long is the same
// with and without a window; only the window knows the single particles.
class Particles : public Seen<Particles>
{
public:
    ParticleLook look = ParticleLook::Soft;
    float duration = 1; // seconds that it gives off particles
    bool looping = false;
    bool playOnEnable = true;
    float delay = 0;
    float rate = 0;            // particles a second
    int burst = 0;             // all at once, at the start of each round
    Vec2 lifetime{0.5f, 0.8f}; // from … to, here and below
    Vec2 speed{1, 2};
    float spread = 30;   // degrees around the object's z axis; 180 is every direction
    float radius = 0.1f; // of the ball that they start in
    Vec2 size{0.1f, 0.2f};
    float endSize = 0;                           // share of the first size at the end
    Color color{1, 1, 1, 1}, color2{1, 1, 1, 1}; // each takes a colour between the two
    Color endColor{1, 1, 1, 0};                  // multiplied in towards the end
    float gravity = 0;                           // metres per second², downwards
    float drag = 0;                              // share of the speed lost in a second
    bool shining = false;                        // adds light rather than covering
    bool carried = false;                        // moves along with the object

    void Play(bool withChildren = true); // goes on when it is playing already
    void Stop(bool withChildren = true); // what flies may finish
    void Clear(bool withChildren = true);
    void Restart(bool withChildren = true);

    bool IsEmitting() const;
    bool IsPlaying(bool withChildren = false) const; // until the last particle has faded
    bool IsStopped(bool withChildren = false) const { return !IsPlaying(withChildren); }
    float TotalDuration() const { return delay + duration + lifetime.y; }

    // For the window, which makes the single particles.
    double Age() const;        // game seconds since the first one was due; negative before
    double EmittedFor() const; // how many of them it went on giving off
    uint32_t Starts() const { return starts_; }
    uint32_t Clearings() const { return clearings_; }

    void OnEnabled() override;
    void OnDisabled() override;
    void Describe(Fields& fields) override;

private:
    static constexpr double Never = -1;
    template <class Call> void ForAll(bool withChildren, Call call);
    double EmissionEnd() const;

    double playedAt_ = Never, stoppedAt_ = Never; // in game time
    uint32_t starts_ = 0, clearings_ = 0;
};

} // namespace Engine
