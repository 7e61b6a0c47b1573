/*
 * Draws a text that is either fixed or follows the language. Both SetText overloads end up in
 * text_, and a real change goes through Changed, which drops the two cached results and asks for a
 * new layout where the size matters to others. Lines and PreferredSize set the text again only
 * when next asked, so several changes in a row cost one setting.
 */
#include "engine/ui/Label.h"

#include "engine/content/Fields.h"
#include "engine/ui/Brush.h"
#include "engine/ui/Font.h"
#include "engine/ui/Rect.h"
#include "engine/ui/Theme.h"

namespace Engine {

namespace {
const RegisterComponent<Label> registration("Label");
}

void Label::Describe(Fields& fields)
{
    Graphic::Describe(fields);
    fields("text", text_)("key", localized_)("font", font_)("fontMaterial", fontMaterial_);
    fields("size", style_.size)("smallest", style_.smallest)("lineSpacing", style_.lineSpacing);
    fields("wrap", style_.wrap)("align", style_.align);
    fields.Check(style_.size > 0, "size", "a size above 0");
}

void Label::OnEnabled()
{
    Localize();
}

void Label::SetText(std::string text)
{
    // With localized_ empty, a listener added earlier by Localize finds nothing to do, so a change
    // of language leaves the fixed text alone.
    localized_ = {};
    if (std::exchange(text_, std::move(text)) != text_)
        Changed();
}

void Label::SetText(LocalizedText text, std::vector<TextArgument> arguments)
{
    localized_ = std::move(text);
    arguments_ = std::move(arguments);
    if (localized_.IsEmpty())
        SetText(std::string());
    Localize();
}

void Label::Localize()
{
    if (localized_.IsEmpty())
        return;
    // Registers once, however often the label is enabled or given another text.
    if (!std::exchange(listens_, true))
        Localization::Changed().Add(this, &Label::Localize);
    if (std::exchange(text_, localized_.Get(arguments_)) != text_)
        Changed();
}

const Font* Label::GetFont() const
{
    return font_ ? font_.get() : Theme::Current() ? Theme::Current()->font.get() : nullptr;
}

void Label::SetFont(std::shared_ptr<Font> font)
{
    font_ = std::move(font);
    Changed();
}

const FontMaterial* Label::GetFontMaterial() const
{
    return fontMaterial_      ? fontMaterial_.get()
           : Theme::Current() ? Theme::Current()->fontMaterial.get()
                              : nullptr;
}

void Label::SetStyle(const TextStyle& style)
{
    style_ = style;
    Changed();
}

// Only a group or a fitting rectangle cares for the new size.
void Label::Changed()
{
    linesFor_ = Vec2(-1);
    preferredFor_.reset();
    Rect* rect = Find<Rect>();
    if (rect && rect->Object().IsActive() &&
        (Find<FitSize>() || (Object().Parent() && Object().Parent()->Find<LayoutPart>())))
        rect->InvalidateLayout();
}

const TextLayout& Label::Lines() const
{
    // For an active object Size finishes a pending layout first, so the lines fit the present
    // rectangle.
    const Vec2 room = GetRect().Size();
    if (const Font* font = GetFont(); font && room != linesFor_) {
        lines_ = TextLayout::Set(text_, *font, style_, room);
        linesFor_ = room;
    }
    return lines_;
}

Vec2 Label::PreferredSize(float width) const
{
    // An empty optional differs from every float, so the first call after Changed measures even
    // for -1, a width that callers really pass.
    if (const Font* font = GetFont(); font && preferredFor_ != width) {
        preferred_ = TextLayout::Set(text_, *font, style_, {width, -1}).size;
        preferredFor_ = width;
    }
    return preferred_;
}

void Label::Draw(Brush& brush, const Area& area) const
{
    if (!text_.empty())
        brush.Draw(Lines(), GetFontMaterial(), area.min);
}

} // namespace Engine
