#pragma once

#include "engine/animation/Curve.h"
#include "engine/animation/Gradient.h"
#include "engine/feedback/FeedbackStep.h"
#include "engine/scene/Event.h"

// The steps that need nothing but their target. Their names in content are their class names.
namespace Engine {

// Moves a value of the target from one end to another, along a curve whose 0 is `from` and 1 is `to`.
class TweenFeedback : public FeedbackStep
{
public:
    Curve curve;
    Vec3 from{0}, to{0};
    // Both ends are relative to the value found at the beginning (offsets; for a scale, factors).
    // A new start after a cut returns to that value first.
    bool relative = false;
    void Describe(Fields& fields) override;

protected:
    void OnBegin() override;
    void OnProgress(float progress) override;
    virtual Vec3 Read() const = 0;
    virtual void Write(Vec3 value) = 0;
    virtual Vec3 Combine(Vec3 base, Vec3 change) const { return base + change; }
    Vec3 base_{0};
    bool cut_ = false; // begun, but not ended: base_ still holds
};

class ScaleFeedback : public TweenFeedback
{
public:
    ScaleFeedback();

protected:
    Vec3 Read() const override;
    void Write(Vec3 value) override;
    Vec3 Combine(Vec3 base, Vec3 change) const override { return base * change; }
};

// Local degrees.
class RotationFeedback : public TweenFeedback
{
protected:
    Vec3 Read() const override;
    void Write(Vec3 value) override;
};

// Local place, or from where the target stands to a destination in the world.
class PositionFeedback : public TweenFeedback
{
public:
    Ref<SceneObject> destination; // followed while it moves
    void Describe(Fields& fields) override;

protected:
    void OnBegin() override;
    void OnProgress(float progress) override;
    Vec3 Read() const override;
    void Write(Vec3 value) override;

private:
    Vec3 origin_{0};
};

// The alpha of a canvas group or whatever else on the target is Fadable.
class AlphaFeedback : public FeedbackStep
{
public:
    Curve curve;
    float from = 0, to = 1;
    void Describe(Fields& fields) override;

protected:
    void OnProgress(float progress) override;
};

class ColorFeedback : public FeedbackStep
{
public:
    Gradient colors; // over the duration
    void Describe(Fields& fields) override;

protected:
    void OnProgress(float progress) override;
};

// Switches the target on or off.
class ActiveFeedback : public FeedbackStep
{
public:
    bool state = true;
    void Describe(Fields& fields) override;

protected:
    void OnBegin() override;
};

// Holds back the steps below it until those above it have ended and its duration has passed.
class PauseFeedback : public FeedbackStep
{
public:
    bool IsPause() const override { return true; }
};

// Tells code that the sequence has come here.
class EventFeedback : public FeedbackStep
{
public:
    Event<> Raised;

protected:
    void OnBegin() override { Raised(); }
};

} // namespace Engine
