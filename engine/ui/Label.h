#pragma once

#include "engine/ui/Graphic.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/TextLayout.h"

namespace Engine {

class Font;
class FontMaterial;

// Text. "<sprite=2>" and "<sprite name=Coin>" put icons into the line; "<color=gold>…</color>" colours it.
class Label final : public Graphic, public PreferredSized
{
public:
    void Describe(Fields& fields) override;

    const std::string& Text() const { return text_; }
    void SetText(std::string text);

    const std::shared_ptr<Font>& GetFont() const { return font_; }
    void SetFont(std::shared_ptr<Font> font);
    const std::shared_ptr<FontMaterial>& GetFontMaterial() const { return fontMaterial_; }
    void SetFontMaterial(std::shared_ptr<FontMaterial> material) { fontMaterial_ = std::move(material); }
    float FontSize() const { return style_.size; }
    void SetFontSize(float size);

    // The lines as they stand in the rectangle; done again only after a change.
    const TextLayout& Laid() const;
    Vec2 PreferredSize(float width) const override;

    void Draw(Brush& brush, const Area& area) const override;

private:
    void Changed();
    std::string text_;
    std::shared_ptr<Font> font_;
    std::shared_ptr<FontMaterial> fontMaterial_;
    TextStyle style_;
    mutable TextLayout laid_;
    mutable Vec2 laidFor_{-1};
};

} // namespace Engine
