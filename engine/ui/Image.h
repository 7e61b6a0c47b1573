#pragma once

#include "engine/ui/Graphic.h"

namespace Engine {

class RenderTexture;
class Sprite;

// Where the shown part of an image begins.
enum class FillFrom
{
    Left,
    Bottom,
    Clock // from twelve o'clock, clockwise
};

// Shows a sprite, or a plain box without one.
class Image final : public Graphic
{
public:
    void Describe(Fields& fields) override;

    const std::shared_ptr<Sprite>& GetSprite() const { return sprite_; }
    void SetSprite(std::shared_ptr<Sprite> sprite) { sprite_ = std::move(sprite); }
    float FillAmount() const { return fill_; }
    void SetFillAmount(float fill) { fill_ = Clamp01(fill); }

    void Draw(Brush& brush, const Area& area) const override;

private:
    std::shared_ptr<Sprite> sprite_;
    float fill_ = 1;
    FillFrom fillFrom_ = FillFrom::Left;
};

// Shows what a camera draws into a texture.
class RawImage final : public Graphic
{
public:
    const std::shared_ptr<RenderTexture>& Texture() const { return texture_; }
    void SetTexture(std::shared_ptr<RenderTexture> texture) { texture_ = std::move(texture); }
    void Draw(Brush& brush, const Area& area) const override;

private:
    std::shared_ptr<RenderTexture> texture_;
};

} // namespace Engine
