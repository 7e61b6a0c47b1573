/*
 * Finds a material's named colours and shifts any colour by its saturation, then its tint.
 */
#include "engine/visual/Material.h"

#include "engine/content/Fields.h"

namespace Engine {

const RegisterAsset<Material> registration("Material");

// The first of equal names wins. The pointer leads into colors, so it must not outlive a change to
// that list.
const Color* Material::Find(const std::string& paint) const
{
    for (const auto& [name, color] : colors)
        if (name == paint)
            return &color;
    return nullptr;
}

Color Material::Apply(Color color) const
{
    const float grey = 0.3f * color.r + 0.59f * color.g + 0.11f * color.b;
    // Saturation 0 gives grey, 1 the part unchanged; above 1 the result can leave 0…1.
    const auto mixed = [grey, this](float part) { return grey + (part - grey) * saturation; };
    return {mixed(color.r) * tint.r, mixed(color.g) * tint.g, mixed(color.b) * tint.b, color.a * tint.a};
}

void Material::Describe(Fields& f)
{
    f("colors", colors)("tint", tint)("saturation", saturation);
}

} // namespace Engine
