#pragma once

#include "engine/animation/Gradient.h"
#include "engine/math/Math.h"

#include <memory>
#include <string>

// What feedback steps reach into. The first four are looked for on the step's target object;
// implement them in the component that owns the value.
namespace Engine {

class Asset;

// A canvas group, a picture, a text.
class Fadable
{
public:
    virtual ~Fadable() = default;
    virtual float Alpha() const = 0;
    virtual void SetAlpha(float alpha) = 0;
};

// Anything with one colour of its own.
class Tintable
{
public:
    virtual ~Tintable() = default;
    virtual Color Tint() const = 0;
    virtual void SetTint(Color color) = 0;
};

// An object whose place is not its transform's alone, such as a laid-out rectangle.
class Placeable
{
public:
    virtual ~Placeable() = default;
    virtual Vec3 Place() const = 0;
    virtual void SetPlace(Vec3 place) = 0;
};

// Particles.
class Emitter
{
public:
    virtual ~Emitter() = default;
    virtual void Play() = 0;
    virtual void Stop() = 0;
};

// The rest serve the whole world. Whoever can do it says so when created:
// `GetWorld().System<FeedbackSystem>().sounds = this;`

struct FeedbackSound
{
    std::shared_ptr<Asset> clip; // a sound clip of the audio room
    Vec3 position{0};
    float volume = 1;
    float pitch = 1;
    std::string group; // the mixer's group, by name
};
class SoundPlayer
{
public:
    virtual ~SoundPlayer() = default;
    virtual void PlaySound(const FeedbackSound& sound) = 0;
};

struct FloatingText
{
    std::string text; // may hold <sprite name=…>
    Gradient colors;  // over its life
    Vec3 position{0};
    float seconds = 1;
    float size = 1;
    Vec3 way{0, 1, 0}; // how far it floats, in metres
};
class FloatingTextPlayer
{
public:
    virtual ~FloatingTextPlayer() = default;
    virtual void ShowText(const FloatingText& text) = 0;
};

class CameraShaker
{
public:
    virtual ~CameraShaker() = default;
    virtual void Shake(Vec3 position, float strength, float seconds) = 0;
};

} // namespace Engine
