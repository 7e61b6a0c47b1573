#pragma once

#include "engine/text/Localization.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/LayoutGroup.h"
#include "engine/ui/TextLayout.h"

#include <optional>

namespace Engine {

class Font;
class FontMaterial;

// Text. "<sprite=2>" and "<sprite name=CoinIcon>" put icons into the line, "<color=gold>…</color>"
// colours a part of it.
class Label final : public Graphic, public PreferredSized
{
public:
    Label() { takesTaps_ = false; }
    void Describe(Fields& fields) override;
    void OnEnabled() override;

    const std::string& Text() const { return text_; }
    void SetText(std::string text);
    // Follows the language from now on, with these arguments; SetText ends that.
    void SetText(LocalizedText text, std::vector<TextArgument> arguments = {});

    const Font* GetFont() const; // the theme's unless another was set
    void SetFont(std::shared_ptr<Font> font);
    const FontMaterial* GetFontMaterial() const;
    void SetFontMaterial(std::shared_ptr<FontMaterial> material) { fontMaterial_ = std::move(material); }
    const TextStyle& Style() const { return style_; }
    void SetStyle(const TextStyle& style);

    // The lines as they stand in the rectangle; set again only after a change.
    const TextLayout& Lines() const;
    Vec2 PreferredSize(float width) const override;

    void Draw(Brush& brush, const Area& area) const override;

private:
    void Localize();
    void Changed();

    std::string text_;
    LocalizedText localized_;
    std::vector<TextArgument> arguments_;
    std::shared_ptr<Font> font_;
    std::shared_ptr<FontMaterial> fontMaterial_;
    TextStyle style_;
    bool listens_ = false;
    mutable TextLayout lines_;
    mutable Vec2 linesFor_{-1};
    mutable Vec2 preferred_{0};
    mutable std::optional<float> preferredFor_; // the width it was found for
};

} // namespace Engine
