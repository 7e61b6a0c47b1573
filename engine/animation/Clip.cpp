#include "engine/animation/Clip.h"

#include "engine/animation/SmoothKeys.h"
#include "engine/content/Fields.h"

namespace Engine {

namespace {

constexpr float FramesPerSecond = 30; // what lies between is blended

Vec3 ValueAt(const std::vector<Vec4>& keys, float time, bool loop, Vec3 rest)
{
    if (keys.empty())
        return rest;
    const bool closed = loop && Vec3(keys.front().y, keys.front().z, keys.front().w) ==
                                    Vec3(keys.back().y, keys.back().z, keys.back().w);
    Vec3 result;
    for (int axis = 0; axis < 3; ++axis)
        result[axis] = Detail::SmoothValue(
            keys.size(), [&](size_t i) { return keys[i].x; }, [&](size_t i) { return keys[i][axis + 1]; },
            time, closed);
    return result;
}

Clip::Pose Blend(const Clip::Pose& a, const Clip::Pose& b, float t)
{
    return {a.turn * (1 - t) + b.turn * t, a.move + (b.move - a.move) * t, a.size + (b.size - a.size) * t};
}

} // namespace

void Clip::Bake() const
{
    const auto frames = static_cast<size_t>(std::ceil(length * FramesPerSecond));
    lastFrame_ = static_cast<float>(frames);
    frames_.reserve((frames + 1) * tracks.size());
    for (size_t frame = 0; frame <= frames; ++frame) {
        const float time = length * static_cast<float>(frame) / lastFrame_;
        for (size_t i = 0; i < tracks.size(); ++i) {
            const Track& track = tracks[i].second;
            Pose pose{FromEuler(ValueAt(track.turn, time, loop, Vec3(0))),
                      ValueAt(track.move, time, loop, Vec3(0)), ValueAt(track.size, time, loop, Vec3(1))};
            if (frame > 0 && glm::dot(pose.turn, frames_[frames_.size() - tracks.size()].turn) < 0)
                pose.turn = -pose.turn; // so that blending takes the short way
            frames_.push_back(pose);
        }
    }
}

void Clip::Sample(float at, Pose* poses, const uint16_t* places) const
{
    if (tracks.empty())
        return;
    if (frames_.empty())
        Bake();
    const float frame = Clamp01(at) * lastFrame_;
    const size_t whole = std::min(static_cast<size_t>(frame), static_cast<size_t>(lastFrame_) - 1);
    const float t = frame - static_cast<float>(whole);
    const Pose* a = &frames_[whole * tracks.size()];
    const Pose* b = a + tracks.size();
    for (size_t i = 0; i < tracks.size(); ++i)
        poses[places[i]] = Blend(a[i], b[i], t);
}

void Clip::Track::Describe(Fields& fields)
{
    fields("move", move)("turn", turn)("size", size);
    const auto isOrdered = [](const std::vector<Vec4>& keys) {
        return std::is_sorted(keys.begin(), keys.end(),
                              [](const Vec4& a, const Vec4& b) { return a.x < b.x; });
    };
    fields.Check(isOrdered(move), "move", "keys in order of their time");
    fields.Check(isOrdered(turn), "turn", "keys in order of their time");
    fields.Check(isOrdered(size), "size", "keys in order of their time");
}

void Clip::Event::Describe(Fields& fields)
{
    fields("time", time)("call", call)("asset", asset);
}

void Clip::Describe(Fields& fields)
{
    fields("length", length)("loop", loop)("tracks", tracks)("events", events);
    fields.Check(length > 0, "length", "more than 0 seconds");
    float last = 0;
    for (const Event& event : events) {
        fields.Check(event.time >= last && event.time <= length, "events",
                     "events in order of their time, within the clip's length");
        last = event.time;
    }
}

namespace {
const RegisterAsset<Clip> registration("Clip");
}

} // namespace Engine
