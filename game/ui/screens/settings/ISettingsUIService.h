#pragma once

#include "game/core/IService.h"

#include <functional>

namespace Engine {
class Slider;
}

namespace Tovak {

class IUIScreenController;

// The settings screen.
class ISettingsUIService : public IService
{
public:
    virtual IUIScreenController& GetController() = 0;
    virtual void Setup(std::function<void()> ReturnToHubCallback) = 0;
    // Volumes from 0 to 1.
    virtual Engine::Slider& MusicSlider() = 0;
    virtual Engine::Slider& SfxSlider() = 0;
};

} // namespace Tovak
