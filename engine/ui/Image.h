#pragma once

#include "engine/ui/Graphic.h"

namespace Engine {

class Sprite;

// Shows a sprite, or a plain box without one.
class Image final : public Graphic
{
public:
    void Describe(Fields& fields) override;

    const std::shared_ptr<Sprite>& GetSprite() const { return sprite_; }
    void SetSprite(std::shared_ptr<Sprite> sprite) { sprite_ = std::move(sprite); }
    // The part that is shown, from the left (or from the bottom, or round the clock).
    enum class FillFrom
    {
        Left,
        Bottom,
        Clock
    };
    float FillAmount() const { return fill_; }
    void SetFillAmount(float fill);

    void Draw(Brush& brush, const Area& area) const override;

private:
    std::shared_ptr<Sprite> sprite_;
    float fill_ = 1;
    FillFrom fillFrom_ = FillFrom::Left;
    bool keepAspect_ = true; // icons only: panels always fill their rectangle
};

// Shows what a camera renders into a texture of this name.
class RawImage final : public Graphic
{
public:
    void Describe(Fields& fields) override;
    const std::string& Texture() const { return texture_; }
    void SetTexture(std::string name) { texture_ = std::move(name); }
    void Draw(Brush& brush, const Area& area) const override;

private:
    std::string texture_;
};

} // namespace Engine
