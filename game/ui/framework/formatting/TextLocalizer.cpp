/*
 * Gives a label the font and the font material that belong to the selected language, whenever the
 * component is enabled. A language chosen while it stays enabled reaches the label only at the
 * next enabling.
 */
#include "game/ui/framework/formatting/TextLocalizer.h"

#include "engine/content/Fields.h"
#include "engine/text/Localization.h"
#include "engine/ui/Font.h"
#include "engine/ui/Label.h"

namespace Tovak {

using namespace Engine;

namespace {
const RegisterComponent<TextLocalizer> registration("TextLocalizer");
}

void TextLocalizer::Describe(Fields& fields)
{
    fields("localizedFont", localizedFont)("localizedFontMaterial", localizedFontMaterial)("text", text);
}

void TextLocalizer::OnEnabled()
{
    const std::string& language = Localization::Selected().code;
    text->SetFont(AssetFor(language, localizedFont));
    text->SetFontMaterial(AssetFor(language, localizedFontMaterial));
}

} // namespace Tovak
