#pragma once

#include "engine/net/NetworkObject.h"
#include "engine/physics/Shape.h"
#include "engine/scene/System.h"

#include <array>

namespace Engine {

class Hitbox;

// Where the hitboxes of a match stood in its last ticks: about half a second. Kept once a frame, before
// the next ticks move anything, so that it holds what the frame has shown.
class HitboxHistory : public System
{
public:
    static constexpr int32_t Kept = 32;

    int Order() const override { return 4; } // just before the match
    void BeginFrame() override;

    void Add(Hitbox& hitbox) { hitboxes_.push_back(&hitbox); }
    void Remove(Hitbox& hitbox) { std::erase(hitboxes_, &hitbox); }

    struct Entry
    {
        Ref<Hitbox> hitbox;
        Ref<NetworkObject> root;
        Shape shape;
        Vec3 place; // of its object
    };
    // Those that were switched on in a tick. What is older or newer than known is the nearest known.
    const std::vector<Entry>& At(const Runner& runner, int32_t tick) const;

private:
    struct Moment
    {
        int32_t tick = 0;
        std::vector<Entry> entries;
    };
    std::vector<Hitbox*> hitboxes_;
    Ref<Runner> runner_; // whose ticks these are
    std::array<Moment, Kept> moments_;
    size_t count_ = 0; // ever kept of this match
};

} // namespace Engine
