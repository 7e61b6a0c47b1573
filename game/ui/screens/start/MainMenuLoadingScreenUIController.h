#pragma once

#include "engine/scene/Component.h"
#include "engine/text/Localization.h"
#include "game/ui/framework/popups/PanelTransition.h"

namespace Engine {
class Label;
class Slider;
} // namespace Engine

namespace Tovak {

// The start screen's panel with the bar that fills while the game gets ready.
class MainMenuLoadingScreenUIController : public Engine::Component
{
public:
    void Describe(Engine::Fields& fields) override;

    void UpdateLoadingBar(float valueNormalized);
    void SetStatusText(int statusTextIndex); // -1 shows none
    void Enable(bool enable, bool instant);

private:
    Engine::Ref<Engine::Label> statusText;
    Engine::Ref<Engine::Slider> loadingBar;
    std::vector<Engine::LocalizedText> statusLocalizedStrings;
    PanelTransition transition{*this};
};

} // namespace Tovak
