#include "game/ui/framework/formatting/TextLocalizer.h"

#include "engine/content/Fields.h"
#include "engine/text/Localization.h"
#include "engine/ui/Font.h"
#include "engine/ui/Label.h"

namespace Tovak {

using namespace Engine;

namespace {

const RegisterComponent<TextLocalizer> registration("TextLocalizer");

template <class T> std::shared_ptr<T> ForLanguage(const LocalizedAsset<T>& assets)
{
    for (const auto& [language, asset] : assets)
        if (language == Localization::Selected().code)
            return asset;
    return nullptr; // the theme's
}

} // namespace

void TextLocalizer::Describe(Fields& fields)
{
    fields("localizedFont", localizedFont)("localizedFontMaterial", localizedFontMaterial)("text", text);
}

void TextLocalizer::OnEnabled()
{
    text->SetFont(ForLanguage(localizedFont));
    text->SetFontMaterial(ForLanguage(localizedFontMaterial));
}

} // namespace Tovak
