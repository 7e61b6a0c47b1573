#pragma once

#include "engine/content/Asset.h"
#include "engine/math/Math.h"

#include <memory>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace Engine {

class Font;
class FontMaterial;
class Sprite;

// The look that all screens share: the asset named "Theme".
class Theme final : public Asset
{
public:
    void Describe(Fields& fields) override;
    static const Theme& Current();

    // "#RRGGBB", "#RRGGBBAA" or one of the names; raises for anything else.
    static Color ColorOf(std::string_view name);

    std::vector<std::pair<std::string, std::string>> colors;
    std::shared_ptr<Font> font, titleFont;
    std::shared_ptr<FontMaterial> fontMaterial;
    std::vector<std::shared_ptr<Sprite>> textSprites; // <sprite=N>
};

} // namespace Engine
