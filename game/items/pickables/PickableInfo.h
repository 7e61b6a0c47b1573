#pragma once

#include "engine/content/Asset.h"
#include "engine/text/Localization.h"

#include <cstdint>

namespace Engine {
class Sound;
}

namespace Tovak {

// How the players of a match hear of a pick-up. Its number travels, the rest is at hand.
class PickableInfo : public Engine::Asset
{
public:
    uint8_t GUID = 0;
    Engine::LocalizedText floatingTextLocalized;
    std::shared_ptr<Engine::Sound> OnPickUpClip;

    std::string GetLocalizedFloatingText() const { return floatingTextLocalized.Get(); }
    void Describe(Engine::Fields& fields) override;
};

} // namespace Tovak
