#pragma once

#include "game/core/localization/LocalizedFontEvent.h"

namespace Engine {
class Label;
}

namespace Tovak {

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

} // namespace Tovak
