/*
 * Turns world points into pixels and pixels back into rays, and picks the camera that shows on the
 * screen. Both directions start from PixelRectangle and the same field of view, so for points in
 * front of the camera ScreenToRay undoes WorldToScreen.
 */
#include "engine/visual/Camera.h"

#include "engine/content/Fields.h"
#include "engine/scene/World.h"
#include "engine/visual/Display.h"
#include "engine/visual/Material.h"
#include "engine/visual/RenderTexture.h"
#include "engine/visual/Visuals.h"

#include <cmath>

namespace Engine {

const RegisterComponent<Camera> registration("Camera");

Vec4 Camera::PixelRectangle() const
{
    const Vec2 size = target ? Vec2(target->width, target->height) : GetWorld().System<Display>().Size();
    // A viewport of 0.5, 0, 0.5, 1 on 1280 by 720 gives 640, 0, 640, 720.
    return viewport * Vec4(size, size);
}

float Camera::Aspect() const
{
    const Vec4 pixels = PixelRectangle();
    return pixels.z / pixels.w;
}

float Camera::PixelsOfMetre(float distance) const
{
    // The divisor is the height seen at that distance: 90 degrees at 10 metres shows 20 metres, so
    // 720 pixels give 36 a metre.
    return PixelRectangle().w / (2 * std::tan(glm::radians(fieldOfView) / 2) * distance);
}

Vec3 Camera::WorldToScreen(Vec3 point) const
{
    const Vec3 seen = glm::inverse(GetTransform().Rotation()) * (point - GetTransform().Position());
    const Vec4 pixels = PixelRectangle();
    // Avoids dividing by zero in the camera's own plane. Behind the camera the depth stays
    // negative, which mirrors x and y.
    const float depth = std::abs(seen.z) > 1e-5f ? seen.z : 1e-5f;
    const float scale = PixelsOfMetre(depth);
    return {pixels.x + pixels.z / 2 + seen.x * scale, pixels.y + pixels.w / 2 + seen.y * scale, seen.z};
}

Ray Camera::ScreenToRay(Vec2 pixel) const
{
    const Vec4 pixels = PixelRectangle();
    const float scale = std::tan(glm::radians(fieldOfView) / 2) / (pixels.w / 2);
    const Vec3 direction((pixel.x - pixels.x - pixels.z / 2) * scale,
                         (pixel.y - pixels.y - pixels.w / 2) * scale, 1);
    return {GetTransform().Position(), GetTransform().Rotation() * Normalized(direction)};
}

Vec3 Camera::ScreenToGround(Vec2 pixel, float height) const
{
    const Ray ray = ScreenToRay(pixel);
    const float way = ray.direction.y != 0 ? (height - ray.origin.y) / ray.direction.y : farPlane;
    // A plane behind the ray or beyond farPlane gives the point at farPlane, as a level ray does.
    return ray.origin + ray.direction * (way < 0 || way > farPlane ? farPlane : way);
}

Camera* Camera::Main()
{
    Camera* main = nullptr;
    // On equal depth the first one found stays.
    for (Camera* camera : World::Get().System<Visuals>().All<Camera>())
        if (!camera->target && (!main || camera->depth > main->depth))
            main = camera;
    return main;
}

void Camera::Describe(Fields& f)
{
    f("fieldOfView", fieldOfView)("nearPlane", nearPlane)("farPlane", farPlane)("depth", depth);
    f("viewport", viewport)("clearsColor", clearsColor)("background", background)("filter", filter);
    f.Check(nearPlane > 0 && farPlane > nearPlane, "farPlane",
            "a distance beyond nearPlane, which is above 0");
}

} // namespace Engine
