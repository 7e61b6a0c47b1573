#pragma once

#include "engine/math/Math.h"

// What feedback steps reach into, looked for on their target object. Implement these in the component
// that owns the value.
namespace Engine {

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

// Particles of the interface.
class Emitter
{
public:
    virtual ~Emitter() = default;
    virtual void Play() = 0;
    virtual void Stop() = 0;
};

} // namespace Engine
