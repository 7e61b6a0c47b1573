#pragma once

#include "engine/content/Asset.h"
#include "engine/math/Math.h"

#include <string>
#include <vector>

namespace Engine {

// An authored motion of a figure's parts, around the pose in which the figure was built.
class Clip : public Asset
{
public:
    // What one part does. Keys are [second, x, y, z]; a motion without keys stays at rest.
    struct Track
    {
        std::vector<Vec4> move; // metres from its resting place
        std::vector<Vec4> turn; // degrees on top of its resting rotation; x nods forward, y turns right
        std::vector<Vec4> size; // factors of its resting scale
        void Describe(Fields& fields);
    };
    // Calls a component's operation (see ClipCall.h) when the motion passes a moment.
    struct Event
    {
        float time = 0;
        std::string call;
        std::shared_ptr<Asset> asset;
        void Describe(Fields& fields);
    };
    // A part's departure from rest.
    struct Pose
    {
        Quat turn = NoRotation;
        Vec3 move{0};
        Vec3 size{1};
    };

    float length = 1;
    bool loop = false;
    std::vector<std::pair<std::string, Track>> tracks; // by the part's path below the animator's object
    std::vector<Event> events;                         // in order of their time

    void Describe(Fields& fields) override;

    // The poses of all tracks at a part of the length (0…1); the i-th track's goes to
    // poses[places[i]]. Rotations are a hair off unit length.
    void Sample(float at, Pose* poses, const uint16_t* places) const;

private:
    void Bake() const;
    mutable std::vector<Pose> frames_; // all tracks of the first moment, of the next, …
    mutable float lastFrame_ = 0;
};

} // namespace Engine
