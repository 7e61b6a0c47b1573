#pragma once

#include "engine/scene/Component.h"

namespace Engine {

// Blurs the picture of the camera on the same object while it is enabled.
class CameraBlur : public Component
{
public:
    float strength = 1;
    void Describe(Fields& fields) override;
};

// Lets models on the picture of the camera on the same object show their outlines.
class OutlineEffect : public Component
{
};

// The look of an old picture, for the camera on the same object: each effect that is there has
// its own switch.
class PostEffects : public Component
{
public:
    struct Effect
    {
        bool exists = true;
        bool enabled = false;
        float strength = 1;
        void Describe(Fields& fields);
    };
    Effect vignette, noise, oldFilm, bleed; // the vignette pulsates
    void Describe(Fields& fields) override;
};

} // namespace Engine
