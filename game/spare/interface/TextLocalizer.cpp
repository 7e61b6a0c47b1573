/*
 * Sets a label's font and font material from the selected language whenever the component is
 * enabled. It does not subscribe to language changes, so a label that stays on screen keeps its
 * letters until it is enabled again.
 */
#include "engine/content/Fields.h"
#include "engine/text/Localization.h"
#include "engine/ui/Font.h"
#include "engine/ui/Label.h"
#include "game/spare/interface/LocalizedFontEvent.h"

namespace Tovak {

using namespace Engine;

namespace {

// Gives a label the letters of the current language each time it is shown.
class TextLocalizer : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;
    void OnEnabled() override;

private:
    LocalizedAsset<Engine::Font> localizedFont;
    LocalizedAsset<Engine::FontMaterial> localizedFontMaterial;
    Engine::Ref<Engine::Label> text;
};

const RegisterComponent<TextLocalizer> registration("TextLocalizer");

} // namespace

void TextLocalizer::Describe(Fields& fields)
{
    fields("localizedFont", localizedFont)("localizedFontMaterial", localizedFontMaterial)("text", text);
}

void TextLocalizer::OnEnabled()
{
    const std::string& language = Localization::Selected().code;
    // An unlisted language gives null, which replaces what an earlier language had set.
    text->SetFont(AssetFor(language, localizedFont));
    text->SetFontMaterial(AssetFor(language, localizedFontMaterial));
}

} // namespace Tovak
