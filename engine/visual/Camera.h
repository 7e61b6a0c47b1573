#pragma once

#include "engine/math/Math.h"
#include "engine/visual/Seen.h"

#include <memory>

namespace Engine {

class Material;
class RenderTexture;

struct Ray
{
    Vec3 origin, direction;
};

// An eye in the world: looks along its object's z axis. Of those that draw on the screen, higher
// `depth` draws later and over the others.
class Camera : public Seen<Camera>
{
public:
    float fieldOfView = 40; // degrees, from the lower to the upper edge
    float nearPlane = 0.3f, farPlane = 250;
    int depth = 0;
    Vec4 viewport{0, 0, 1, 1}; // left, bottom, width and height as shares of the screen
    bool clearsColor = true;   // with the sky of the environment, or `background` when its alpha is 1
    Color background{0, 0, 0, 0};
    std::shared_ptr<RenderTexture> target; // none: the screen
    std::shared_ptr<Material> filter;      // what the finished picture passes through

    float Aspect() const; // width by height, of what it draws on
    float PixelsOfMetre(float distance) const;
    // Pixels from the lower left corner of what it draws on, y up; z is the distance in front of
    // the camera, negative behind it.
    Vec3 WorldToScreen(Vec3 point) const;
    Ray ScreenToRay(Vec2 pixel) const;
    // Where that ray meets the horizontal plane of this height; its end when it never does.
    Vec3 ScreenToGround(Vec2 pixel, float height = 0) const;

    // The one that shows the game on the screen now: enabled and drawn last. None when there is none.
    static Camera* Main();

    void Describe(Fields& fields) override;

private:
    Vec4 PixelRectangle() const;
};

} // namespace Engine
