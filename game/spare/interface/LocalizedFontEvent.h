#pragma once

#include "engine/scene/Component.h"
#include "engine/scene/Event.h"

#include <memory>
#include <string>
#include <vector>

namespace Engine {
class Font;
class FontMaterial;
struct Locale;
} // namespace Engine

namespace Tovak {

// An asset for each language: {"en": "Rounded", "ja": "Gothic"}.
template <class T> using LocalizedAsset = std::vector<std::pair<std::string, std::shared_ptr<T>>>;

// None, which means the theme's, for a language that is not listed.
template <class T> std::shared_ptr<T> AssetFor(const std::string& localeCode, const LocalizedAsset<T>& assets)
{
    for (const auto& [code, asset] : assets)
        if (code == localeCode)
            return asset;
    return nullptr;
}

// Gives the label on its object the font of the selected language, and tells others.
class LocalizedFontEvent : public Engine::Component
{
public:
    LocalizedAsset<Engine::Font> LocalizedFont;
    Engine::Event<const std::shared_ptr<Engine::Font>&> UpdateFontEvent;

    void OnEnabled() override;
    void OnDisabled() override;
    void Describe(Engine::Fields& fields) override;

private:
    void Update(const Engine::Locale& locale);
};

// The same for what surrounds the letters.
class LocalizedFontMaterialEvent : public Engine::Component
{
public:
    LocalizedAsset<Engine::FontMaterial> LocalizedFontMaterial;
    Engine::Event<const std::shared_ptr<Engine::FontMaterial>&> UpdateFontMaterialEvent;

    void OnEnabled() override;
    void OnDisabled() override;
    void Describe(Engine::Fields& fields) override;

private:
    void Update(const Engine::Locale& locale);
};

} // namespace Tovak
