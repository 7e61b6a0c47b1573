#include "engine/ui/Font.h"

#include "engine/content/Fields.h"
#include "engine/ui/FontFile.h"

namespace Engine {

namespace {
const RegisterAsset<Font> registration("Font");
const RegisterAsset<FontMaterial> materialRegistration("FontMaterial");
} // namespace

void Font::Describe(Fields& fields)
{
    fields("files", paths_)("scale", scale_);
    fields.Check(!paths_.empty(), "files", "at least one font file");
}

void Font::OnEnabled()
{
    files_.clear();
    for (const std::string& path : paths_)
        files_.push_back(std::make_shared<FontFile>(path));
}

void FontMaterial::Describe(Fields& fields)
{
    fields("outline", outline)("outlineColor", outlineColor)("shadow", shadow);
}

} // namespace Engine
