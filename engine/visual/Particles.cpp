/*
 * Keeps the timing of a particle effect, not single particles: when it was played and stopped,
 * with counts of starts and clearings. Whether it emits or plays, and how old it is, is worked out
 * from these times and the game clock. Never marks a time that is not set.
 */
#include "engine/visual/Particles.h"

#include "engine/content/Fields.h"
#include "engine/scene/World.h"

#include <algorithm>
#include <limits>

namespace Engine {

const RegisterComponent<Particles> registration("Particles");

void Particles::OnEnabled()
{
    Seen::OnEnabled();
    // Those below one that waits for its cue wait with it.
    const SceneObject* above = Object().Parent();
    const Particles* leader = above ? above->Find<Particles>() : nullptr;
    if (playOnEnable && (!leader || leader->playOnEnable))
        Play(false);
}

void Particles::OnDisabled()
{
    // Stop has to come first, since Clear forgets the start only of an effect that no longer
    // emits.
    Stop(false);
    Clear(false);
    Seen::OnDisabled();
}

template <class Call> void Particles::ForAll(bool withChildren, Call call)
{
    if (!withChildren)
        return call(*this);
    for (Particles* particles : Object().FindAllInChildren<Particles>())
        call(*particles);
}

void Particles::Play(bool withChildren)
{
    ForAll(withChildren, [](Particles& p) {
        // One that still emits runs on and counts no new start, which is why Restart stops it
        // first.
        if (!p.IsActiveAndEnabled() || p.IsEmitting())
            return;
        p.playedAt_ = p.GetWorld().GetTime().Game();
        // An old stop time would otherwise end the new run at once.
        p.stoppedAt_ = Never;
        ++p.starts_;
    });
}

void Particles::Stop(bool withChildren)
{
    ForAll(withChildren, [](Particles& p) {
        if (p.IsEmitting())
            p.stoppedAt_ = p.GetWorld().GetTime().Game();
    });
}

void Particles::Clear(bool withChildren)
{
    ForAll(withChildren, [](Particles& p) {
        ++p.clearings_;
        // Without a start IsPlaying says no at once, instead of waiting out the last lifetimes.
        if (!p.IsEmitting())
            p.playedAt_ = Never;
    });
}

void Particles::Restart(bool withChildren)
{
    Stop(withChildren);
    Play(withChildren);
}

// A stop wins over looping and duration. Played at 10 with delay 1 and duration 2, it ends at 13.
double Particles::EmissionEnd() const
{
    if (stoppedAt_ != Never)
        return stoppedAt_;
    return looping ? std::numeric_limits<double>::infinity() : playedAt_ + delay + duration;
}

bool Particles::IsEmitting() const
{
    return playedAt_ != Never && GetWorld().GetTime().Game() < EmissionEnd();
}

bool Particles::IsPlaying(bool withChildren) const
{
    // What was emitted last may live for lifetime.y more: an end at 13 and 3 seconds of life give
    // 16.
    if (playedAt_ != Never && GetWorld().GetTime().Game() < EmissionEnd() + lifetime.y)
        return true;
    if (withChildren)
        for (const Particles* particles : Object().FindAllInChildren<Particles>())
            if (particles != this && particles->IsPlaying())
                return true;
    return false;
}

// Negative while the delay runs: played at 10 with delay 1, it is -0.75 at 10.25.
double Particles::Age() const
{
    return GetWorld().GetTime().Game() - playedAt_ - static_cast<double>(delay);
}

// Follows Age, then stands still once emission ends: played at 10 with delay 1 and duration 2, at
// 15 Age is 4 but this is 2.
double Particles::EmittedFor() const
{
    return std::min(Age(), EmissionEnd() - playedAt_ - static_cast<double>(delay));
}

void Particles::Describe(Fields& f)
{
    f("look", look)("duration", duration)("looping", looping)("playOnEnable", playOnEnable)("delay", delay);
    f("rate", rate)("burst", burst)("lifetime", lifetime)("speed", speed)("spread", spread)("radius", radius);
    f("size", size)("endSize", endSize)("color", color)("color2", color2)("endColor", endColor);
    f("gravity", gravity)("drag", drag)("shining", shining)("carried", carried);
}

} // namespace Engine
