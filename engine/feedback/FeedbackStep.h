#pragma once

#include "engine/content/Asset.h"
#include "engine/math/Math.h"
#include "engine/scene/Ref.h"

namespace Engine {

class FeedbackSequence;
class SceneObject;

// One thing that a feedback sequence does: grow, fade, sound, show a text. To add a kind, derive
// from this, override what you need and register it: `const RegisterAsset<Flash> registration("Flash");`
class FeedbackStep : public Asset
{
public:
    bool active = true;
    float delay = 0; // seconds after the sequence's start, or after the pause before it
    float duration = 0;
    Ref<SceneObject> target; // none: the sequence's own object

    // Seconds that count for the whole.
    virtual float Duration() const { return duration; }
    // A pause holds back all that follows it until all before it and itself are over.
    virtual bool IsPause() const { return false; }

    // This step alone, without its delay.
    void Play(Vec3 position, float intensity = 1);
    void Stop();
    bool IsPlaying() const { return playing_; }

    void Describe(Fields& fields) override;

protected:
    // Where and how strongly the sequence was played.
    Vec3 Position() const { return position_; }
    float Intensity() const { return intensity_; }
    FeedbackSequence& Sequence() const;
    SceneObject& Target() const;

    virtual void OnBegin() {}
    virtual void OnProgress(float /*progress*/) {} // 0…1, each frame; the last call always has 1
    virtual void OnStopped() {}                    // cut short

private:
    friend class FeedbackSequence;
    void Begin(FeedbackSequence& sequence, double start, Vec3 position, float intensity);
    void Advance(double now);
    FeedbackSequence* sequence_ = nullptr;
    Vec3 position_{0};
    float intensity_ = 1;
    double start_ = 0;
    bool playing_ = false;
    bool begun_ = false;
};

} // namespace Engine
