#pragma once

#include "engine/content/Asset.h"
#include "engine/ui/ThemeColor.h"

#include <memory>
#include <string>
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
    static const Theme* Current(); // none while there is no content

    std::vector<std::pair<std::string, ThemeColor>> colors;
    std::shared_ptr<Font> font; // where a label names none
    std::shared_ptr<FontMaterial> fontMaterial;
    std::shared_ptr<FontMaterial> worldFontMaterial;  // outlines what floats before any background
    std::vector<std::shared_ptr<Sprite>> textSprites; // <sprite=N>
    float worldTextTop = 1; // share of the screen's height above which no text of the world rises
};

} // namespace Engine
